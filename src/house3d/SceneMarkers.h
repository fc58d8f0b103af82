#pragma once

#include "engine/base/Colour.h"
#include "engine/scene/Kind.h"

// Components that templates add to 3D objects.

// Draws an outline around the mesh, and the mesh itself in a single colour.
//     <Mesh components="Outliner" Outliner.outline-color="focus"> <Part box="1 2 1"/> </Mesh>
class Outliner : public Component {
public:
    Colour MeshColor{1, 1, 1, 0.5f};
    Colour OutlineColor{1, 1, 0};

    void OnStart() override;
    static void Describe(Kind& kind);
};

// Shows one of the pictures in the texture of the mesh, which has ten rows of ten. Number 1 is at the upper left.
class PartikelNummern : public Component {
public:
    Property<int> Number{*this, &PartikelNummern::ShowPicture, 1};

    void OnStart() override { ShowPicture(); }
    static void Describe(Kind& kind);

private:
    void ShowPicture();
};

// Removes its object when the scene starts. For objects that only help to lay out a template.
class GizmoObject : public Component {
public:
    void OnStart() override;
    static void Describe(Kind&) {}
};

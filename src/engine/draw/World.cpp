#include "engine/draw/World.h"

void DrawWorld(const Gl::Target& target) {
    target.DrawHere();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

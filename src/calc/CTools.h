#pragma once

namespace Tavun::Tools {

struct CTools {
    // A value of a plant at 150, 500 and 2500 m² of useful area.
    struct FloatTriple {
        double Val1 = 0, Val2 = 0, Val3 = 0;
    };

    // The value in between; below 150 and above 2500 m² the outer ones hold.
    static double InterpoliereNachNutzflaeche(double Nutzflaeche, const FloatTriple& Values);

    // At X0, on the line through two points.
    static double Interpoliere(double X0, double X1, double X2, double Y1, double Y2);
};

}

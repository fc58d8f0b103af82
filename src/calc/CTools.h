#pragma once

namespace Tavun::Tools {

struct CTools {
    // A characteristic value of a plant at 150, 500 and 2500 m² of useful area.
    struct FloatTriple {
        double Val1 = 0, Val2 = 0, Val3 = 0;
    };

    // Interpolates linearly; below 150 m² and above 2500 m² the nearest value applies.
    static double InterpoliereNachNutzflaeche(double Nutzflaeche, const FloatTriple& Values);

    // The Y at X0 on the straight line through (X1, Y1) and (X2, Y2).
    static double Interpoliere(double X0, double X1, double X2, double Y1, double Y2);
};

}

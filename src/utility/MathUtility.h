// Ranges, angles and curves that neither the standard library nor glm has.
#pragma once

#include "Common.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace Extensions {

namespace MathUtility {

/// Strictly between the two bounds, whichever of them is greater.
bool InRange(float start, float end, float value);

/// From 0 to 1, and 0.5 at 0. A greater response makes a flatter curve.
double Sigmoid(double input, double response = 1);

/// The direction from one point to another in degrees: 0 is right, 90 is up.
float GetAngle(glm::vec2 from, glm::vec2 to);

}

/// A curve from the first control point to the last, drawn towards those between them.
struct BezierCurve
{
    std::vector<glm::vec3> ControlPoints;

    /// From 0 at the start to 1 at the end; the curve goes on beyond both.
    glm::vec3 Evaluate(float time) const;
};

}

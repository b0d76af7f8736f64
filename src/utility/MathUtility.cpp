#include "utility/MathUtility.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

namespace Extensions {

bool MathUtility::InRange(float start, float end, float value)
{
    return std::min(start, end) < value && value < std::max(start, end);
}

double MathUtility::Sigmoid(double input, double response)
{
    return 1 / (1 + std::exp(-input / response));
}

float MathUtility::GetAngle(glm::vec2 from, glm::vec2 to)
{
    return glm::degrees(std::atan2(to.y - from.y, to.x - from.x));
}

glm::vec3 BezierCurve::Evaluate(float time) const
{
    if (ControlPoints.empty())
        return glm::vec3(0);

    // Mixing neighbours until one point is left works for any number of points; the formula with factorials overflows.
    auto points = ControlPoints;
    for (; points.size() > 1; points.pop_back())
        for (size_t i = 0; i + 1 < points.size(); ++i)
            points[i] = glm::mix(points[i], points[i + 1], time);
    return points.front();
}

}

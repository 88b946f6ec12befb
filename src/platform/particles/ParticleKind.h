// How one kind of particle looks and moves.
//
// Lengths are in content units, angles in degrees clockwise from straight up, opacities from 0 to
// 1, times in milliseconds, and speeds and changes per second. A variation is the most by which a
// particle's own value lies above or below; for angles it's the whole range.
#pragma once

#include <vector>

#include "platform/stage/Object.h"
#include "platform/stage/Picture.h"

namespace particles {

enum class Shape { point, line, ring, disc };  // a line lies across the direction
enum class Blend { alpha, add, screen };

struct Kind {
    std::vector<stage::PictureRef> pictures = {};  // each particle gets one of them
    double width = 0, height = 0;                  // at a scale of 1
    double xReference = 0, yReference = 0;         // the point it turns about, from its center

    double velocityStart = 0, velocityVariation = 0;
    double velocityChange = 0;      // as a share of the velocity
    double directionVariation = 0;  // the angle within which they fly
    double weight = 0;              // as a share of gravity; below 0 it rises

    double alphaStart = 1, alphaVariation = 0;
    double fadeInSpeed = 0, fadeOutSpeed = 0, fadeOutDelay = 0;

    double scaleStart = 1, scaleVariation = 0;
    double scaleInSpeed = 0, scaleOutSpeed = 0, scaleOutDelay = 1e9;
    double scaleMax = 1e9;

    double rotationStart = 0, rotationVariation = 0, rotationChange = 0;
    bool autoOrientation = false;    // it points where it flies
    bool useEmitterRotation = true;  // it starts turned like its emitter

    Shape emissionShape = Shape::point;
    double emissionRadius = 0;

    double lifeTime = 1000, lifeTimeVariation = 0;
    bool killOutsideScreen = false;
    Blend blendMode = Blend::alpha;
    stage::Color colorStart = {}, colorChange = {0, 0, 0, 0};

    double randomMotionInterval = 0, randomMotionAmount = 0;  // veers within this angle each time
    int fxID = 0;                                             // only winds with this number move it
};

}  // namespace particles

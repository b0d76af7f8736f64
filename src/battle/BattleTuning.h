// The figures of the battle that are in no master table. Lengths are in world units, times in seconds.
#pragma once

#include "battle/LockOns.h"

namespace ziz::Battle {

struct BattleSystemParameter
{
    float fieldRadius = 150;  ///< of the round field around the origin

    // The player's units
    float searchInterval = 5;
    float setDestinationInterval = 0.75f;
    int meleeDestinationSkipCount = 5, rangedDestinationSkipCount = 5;
    float avoidKeepTime = 2;
    float autoMoveAIEdgeDistanceGatheringCenter = 13;
    float autoMoveAIGatheringCenterStartTime = 1;
    glm::vec2 diamondFormationDiagonalSize{24, 36};  ///< near enough for blades to reach whom the leader fights
    float zurAgentAcceleration = 320;
    float zurAgentAngularSpeed = 540;
    int playerZURWeight = 15;
    float startActionDecerelationDistance = 60;
    float startActionMoveSpeed = 100;
    int knockDownThreshold = 50;
    float blowAwayInitialvelocityBase = 70;
    float blowAwayLimitTime = 1.48f;

    // Enemies
    float destroyerShieldAngle = 60;  ///< degrees to both sides of its front
    int alienTAttachMax = 3;          ///< on one unit
    int alienTInstanceMax = 100;
    int alienGInstanceMax = 50;
    int alienDInstanceMax = 35;
    int alienLInstanceMax = 15;
    int alienHInstanceMax = 5;
    int alienFInstanceMax = 5;
    int enemyZurInstanceMax = 6;
    float avoidanceMovementRadius = 60;
    float centerRadius = 60;
    float nearbyDistance = 30;
    float diffAngleNear = 60;
    float diffAngleMiddle = 40;
    float diffAngleFar = 20;

    // What marks units on the ground, and where hits on enemies are seen
    float pcMarkerSize = 1;
    float positionIndicatorRiftUp = 0, attackRangeIndicatorRiftUp = 0;
    struct HitOffset
    {
        EnemyType type{};
        float along = 0;              ///< the way of the blow
        glm::vec3 offset{0};
    };
    std::vector<HitOffset> enemyDamageEffectOffset;
    // Of hits on shields, for an enemy of size 1: up, and towards where they came from
    float enemyDamageEffectCommonOffsetY = 0, enemyDamageEffectCommonOffsetZ = 0;

    // Clock and HUD
    float callTimeLimit = 60;           ///< left when the alert starts
    float focusActionTimeScale = 0.01f;  ///< while a skill's region is chosen
    float quickTimeScale = 2;
    LockOnTimes lockOn;
    float skillButtonThresholdTime = 1;
    float skillButtonThresholdDistance = 80;
    int cutInWaitTimeMilliSecond = 750;

    // The introductory battle
    float adjustGoalRange = 20;
    glm::vec3 guidPos1{-90, 0, 40};
    glm::vec3 guidPos2{90, 0, 50};
    float guideElapsedTime = 2;
    float freeBattleTime1 = 5;
    float freeBattleTime2 = 30;
    float freeBattleTime3 = 20;
};

/// Who gives way to whom: the lowest goes first.
int GetPriority(int weight);

}

#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The player's options. How much is drawn at first depends on the device's memory.
struct UserConfigData : Record<UserConfigData>
{
    static constexpr std::string_view FileName = "UserConfigData";

    UserConfigData();
    explicit UserConfigData(int64_t memoryMB);

    bool notifiyMaterialGacha = true;  ///< without effect, like that of new events
    bool notifiyExpedition = true;
    bool notifiyStamina = true;
    bool notifiyNewEvent = true;
    bool notifiyMoneyDeposit = true;
    bool unNotifiyBackgroundRepeat = false;  ///< true switches that notification off

    bool forceStoryPlay = false;  ///< plays stories though they were seen before
    int graphicsMode = 1;         ///< 0 normal, 1 low, 2 lowest
    int targetFrameRate = 30;     ///< of battles
    bool autoMove = false;
    bool autoSkill = false;
    bool confirmationSkip = false;  ///< meets enemies on the map without asking
    bool enableBattleQuickPlay = false;

    bool enableBattleThirdPersonCamera = false;
    bool battle3DCameraAutoCameraSwitch = false;
    bool battle3DCameraUseStick = true;
    int battle3DCameraCameraPositionX = 30;
    int battle3DCameraCameraPositionY = 5;
    int battle3DCameraCameraPositionZ = 80;  ///< how far behind the unit
    int battle3DCameraAutoRotateSpeed = 320;
    int battle3DCameraMoveStickDeadZone = 0;
    int battle3DCameraLookStickSensitivity = 5;
    int battle3DCameraLookStickDeadZone = 0;
    bool battle3DCameraLookStickInvertY = false;

    bool disableBattleEffect = false;

    FIELDS(UserConfigData, notifiyMaterialGacha, notifiyExpedition, notifiyStamina, notifiyNewEvent, notifiyMoneyDeposit,
           unNotifiyBackgroundRepeat, forceStoryPlay, graphicsMode, targetFrameRate, autoMove, autoSkill, confirmationSkip,
           enableBattleQuickPlay, enableBattleThirdPersonCamera, battle3DCameraAutoCameraSwitch, battle3DCameraUseStick,
           battle3DCameraCameraPositionX, battle3DCameraCameraPositionY, battle3DCameraCameraPositionZ,
           battle3DCameraAutoRotateSpeed, battle3DCameraMoveStickDeadZone, battle3DCameraLookStickSensitivity,
           battle3DCameraLookStickDeadZone, battle3DCameraLookStickInvertY, disableBattleEffect)

private:
    /// Crash reports tell what was drawn.
    void OnSave() override;
};

}

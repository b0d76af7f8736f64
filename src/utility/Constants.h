// What all parts of the game agree on: layers, tags, frame rates and web pages.
#pragma once

#include "platform/DateTime.h"
#include "platform/Enum.h"

namespace Extensions {

ENUM(BuildType, Development, Staging, Production, Review)
LABELS(BuildType, {BuildType::Development, "DEVELOPMENT"}, {BuildType::Staging, "STAGING"}, {BuildType::Production, "PRODUCTION"})

/// By which the compiler tells the builds apart. Stores review what players get.
constexpr std::string_view ToDefineSymbol(BuildType type) { return ToLabelName(type); }

ENUM(PublishType, Development, Test, Release)

namespace GameConstants {

inline constexpr int LowestFrameRate = 15;
inline constexpr int LowFrameRate = 30;
inline constexpr int HighFrameRate = 60;

inline constexpr int ZurMaxDurable = 600;
inline constexpr int ZurMaxReload = 60;

ENUM(GraphicsSettings, Normal, Low, Lowest)

/// Stands for no date.
inline constexpr DateTime DefaultDateTime = UnixEpoch;

/// Each is followed by its value at the end of the support page's address.
inline constexpr std::string_view SupportPageIDFormUrl = "&entry.playerId=";
inline constexpr std::string_view SupportPageNameFormUrl = "&entry.playerName=";
inline constexpr std::string_view SupportPageDeviceFormUrl = "&entry.device=";
inline constexpr std::string_view SupportPageOSFormUrl = "&entry.os=";

}

/// The public pages that the game opens in the browser.
namespace UrlConstants {

inline constexpr std::string_view OfficialSiteUrl = "https://www.qevarro.example/";
inline constexpr std::string_view OfficialTwitterUrl = "https://social.qevarro.example/official";
inline constexpr std::string_view TermsPageUrl = "https://www.qevarro.example/terms";
inline constexpr std::string_view PrivacyPolicyPageUrl = "https://www.qevarro.example/privacy";
inline constexpr std::string_view PaymentPageUrl = "https://www.qevarro.example/payment";
inline constexpr std::string_view SupportPageUrl = "https://support.qevarro.example/form?lang=ja";

}

/// The layers of scene objects, by their numbers.
ENUM(Layer, Default = 0, TransparentFX = 1, IgnoreRaycast = 2, Water = 4, UI = 5, Background = 6, Overlap = 7, UI_Back = 8,
     Velquin = 9, VelquinUI = 10, TapEffect = 11, UI_Particle = 12, MiniMapMarker = 14, ground = 15,
     Player = 20, Enemy = 21, Obstacle = 22, AttackDetector = 23, Field = 24, Bullet = 25,
     Devkit = 29, PostProcess = 30, FPSGraph = 31)

ENUM(SortingLayer, Default)

namespace Layers {

constexpr uint32_t ToLayerMask(Layer layer) { return 1u << int(layer); }

constexpr uint32_t ToLayerMask(std::initializer_list<Layer> layers)
{
    uint32_t mask = 0;
    for (auto layer : layers)
        mask |= ToLayerMask(layer);
    return mask;
}

}

/// The tags of scene objects.
namespace Tags {

inline constexpr std::string_view Untagged = "Untagged";
inline constexpr std::string_view Respawn = "Respawn";
inline constexpr std::string_view Finish = "Finish";
inline constexpr std::string_view EditorOnly = "EditorOnly";
inline constexpr std::string_view MainCamera = "MainCamera";
inline constexpr std::string_view Player = "Player";
inline constexpr std::string_view GameController = "GameController";
inline constexpr std::string_view MiniMapCamera = "MiniMapCamera";
inline constexpr std::string_view Bullet = "Bullet";
inline constexpr std::string_view Enemy = "Enemy";
inline constexpr std::string_view Obstacle = "Obstacle";
inline constexpr std::string_view AttackDetector = "AttackDetector";
inline constexpr std::string_view CheckBox = "CheckBox";
inline constexpr std::string_view SubWindow = "SubWindow";
inline constexpr std::string_view SubWindowToggle = "SubWindowToggle";

inline constexpr std::string_view All[] = {Untagged, Respawn, Finish, EditorOnly, MainCamera, Player, GameController, MiniMapCamera,
                                           Bullet, Enemy, Obstacle, AttackDetector, CheckBox, SubWindow, SubWindowToggle};

}

}

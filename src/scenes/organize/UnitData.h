// One of the four places of a squad, with all that can be touched there.
#pragma once

#include "api/RankingRecords.h"
#include "data/runtime/Unit.h"
#include "data/quest/LocalOrg.h"
#include "master/battle/BattleStage.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// A weapon or a support pilot below the card.
class UnitPart : public Component
{
public:
    /// Without a name the place is free.
    void Show(std::string const& text, std::string const& picture = "", Color color = White);

    Ref<Button> button;

private:
    Ref<SceneObject> filled, empty;
    Ref<Image> frame, icon;
    Ref<Text> label;

    FIELDS(UnitPart, button, filled, empty, frame, icon, label)
};

class UnitData : public Component
{
public:
    /// What is to be seen of a unit, whether it is the player's or only known from a record.
    struct Look
    {
        Master::CharacterRecord const* pilot = nullptr;
        Master::CharacterRecord const* support = nullptr;
        Master::ZurRecord const* zur = nullptr;
        Master::WeaponRecord const* weapon = nullptr;
        int level = 0;
        int addLevel = 0;             ///< what the leader gives him
        bool hasGoldenStars = false;  ///< he could lead others
        bool isLeader = false;        ///< who brings others up to his level
        bool isMercenary = false;
        bool isRestricted = false;    ///< the stage doesn't let it go
        Master::DefenseBattleRecord const* gate = nullptr;  ///< what it protects
    };
    static Look LookOf(data::rt::Unit const& unit);
    static Look LookOf(RankedSquad::OrganizeView const& unit);

    void Show(Look const& unit);

    /// Lights up when it has changed places.
    void Flash();

    /// A short touch chooses, a long one tells more.
    Event<OrganizeItem> onTap, onHold;

    /// The ZUR's picture, also while another one is carried.
    Image& ZurIcon() const { return *zurIcon; }
    /// Whether this point of the window is on the ZUR or its weapon. Those of a borrowed unit are never alone.
    bool IsOnZur(glm::vec2 pixel) const;

private:
    void OnWake() override;
    void ShowPilot(Look const& unit);
    void ShowZur(Look const& unit);
    void ShowGate(Master::DefenseBattleRecord const* gate);

    Ref<Image> card, frame, levelSyncFrame, charaIcon, zurIcon, rarity, gateAttribute, exchangeEffect;
    Ref<AttributeMark> attribute;
    Ref<SceneObject> rank;
    Ref<Stars> exceedLimit;
    Ref<Text> charaName, zurName, charaLevel, addLevel, gateText;
    Ref<Button> characterSet, zurSet, emptyCharacterButton, emptyZurButton;
    Ref<UnitPart> weaponSet, supportSet;
    Ref<SceneObject> levelSync, mercenaryMark, restriction, gateObject;

    FIELDS(UnitData, card, frame, levelSyncFrame, charaIcon, zurIcon, rarity, attribute, gateAttribute, exchangeEffect, rank, exceedLimit,
           charaName, zurName, charaLevel, addLevel, gateText, characterSet, zurSet, emptyCharacterButton, emptyZurButton, weaponSet, supportSet,
           levelSync, mercenaryMark, restriction, gateObject)
};

}

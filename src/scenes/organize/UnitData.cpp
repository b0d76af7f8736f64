#include "scenes/organize/UnitData.h"

#include "data/pictures/PicturePaths.h"
#include "data/quest/SquadRules.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Tween.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitPart)
CONTENT_COMPONENT(UnitData)

namespace {

template <class View>
auto const* RowOf(std::shared_ptr<View> const& view)
{
    return view ? view->MasterData() : nullptr;
}

}

void UnitPart::Show(std::string const& text, std::string const& picture, Color color)
{
    filled->SetActive(!text.empty());
    empty->SetActive(text.empty());
    label->SetText(text);
    if (picture.empty())
        return;
    frame->SetColor(color);
    ExternalResources::Show(icon, picture).Forget();
}

UnitData::Look UnitData::LookOf(data::rt::Unit const& unit)
{
    return {.pilot = RowOf(unit.character),
            .support = RowOf(unit.supportCharacter),
            .zur = RowOf(unit.zur),
            .weapon = unit.zur ? unit.zur->GetWeapon()->MasterData() : nullptr,
            .level = unit.character ? unit.character->Level() : 0,
            .hasGoldenStars = LeadsLevels(unit),
            .isMercenary = unit.isLending};
}

UnitData::Look UnitData::LookOf(RankedSquad::OrganizeView const& unit)
{
    auto const* zur = Master::ZurMaster::GetById(unit.zurId, 1);
    int const weaponId = unit.weaponId == 0 && zur ? zur->defaultWeaponId : unit.weaponId;
    return {.pilot = Master::CharacterMaster::GetById(unit.characterId, std::max(unit.characterExceedLimitStage, 1)),
            .support = Master::CharacterMaster::GetById(unit.supportCharacterId, 1),
            .zur = zur,
            .weapon = Master::WeaponMaster::GetById(weaponId),
            .level = unit.characterLevel,
            .isMercenary = unit.mercenary == 1};
}

void UnitData::OnWake()
{
    std::pair<Button*, OrganizeItem> const parts[] = {
        {characterSet.Get(), OrganizeItem::Character}, {emptyCharacterButton.Get(), OrganizeItem::Character},
        {zurSet.Get(), OrganizeItem::ZUR}, {emptyZurButton.Get(), OrganizeItem::ZUR},
        {weaponSet->button.Get(), OrganizeItem::Weapon}, {supportSet->button.Get(), OrganizeItem::Support}};
    for (auto const& [button, item] : parts)
    {
        button->longPressSeconds = 1;
        button->onClick.Subscribe(*this, [this, item] { onTap.Send(item); });
        button->onLongPress.Subscribe(*this, [this, item] { onHold.Send(item); });
    }
}

void UnitData::Show(Look const& unit)
{
    ShowPilot(unit);
    ShowZur(unit);
    supportSet->Show(unit.support ? unit.support->Name() : "");
    levelSync->SetActive(unit.isLeader);
    mercenaryMark->SetActive(unit.isMercenary);
    restriction->SetActive(unit.isRestricted);
    ShowGate(unit.gate);
}

/// Its attribute is asked of whoever protects it.
void UnitData::ShowGate(Master::DefenseBattleRecord const* gate)
{
    gateObject->SetActive(gate);
    if (!gate)
        return;
    gateText->SetText(fmt::format("護衛対象 {}", gate->hp));
    bool const isAnyWelcome = gate->attribute == AttributeType::NONE;
    gateAttribute->SetActive(!isAnyWelcome);
    if (!isAnyWelcome)
        gateAttribute->SetSprite(Marks::Attribute(gate->attribute));
}

void UnitData::ShowPilot(Look const& unit)
{
    bool const isThere = unit.pilot;
    for (auto* object : {&card->Object(), &frame->Object(), &rarity->Object(), &attribute->Object(), rank.Get(), &charaName->Object(), &charaLevel->Object()})
        object->SetActive(isThere);
    emptyCharacterButton->SetActive(!isThere);
    addLevel->SetActive(unit.addLevel > 0);
    addLevel->SetText(fmt::format("+{}", unit.addLevel));
    levelSyncFrame->SetActive(isThere && (unit.isLeader || unit.addLevel > 0));
    ExternalResources::ShowOrHide(charaIcon, isThere ? PicturePaths::Pilot(*unit.pilot, PilotPicture::IconSlot) : "");
    if (!isThere)
        return;
    auto const& pilot = *unit.pilot;
    card->SetColor(Marks::BackColor(pilot.rarity));
    frame->SetSprite(Marks::Frame(pilot.rarity));
    rarity->SetSprite(Marks::Letters(pilot.rarity));
    attribute->Show(pilot.attribute, pilot.attributeCoef);
    levelSyncFrame->SetColor(Marks::LevelSyncFrameColor(pilot.attribute));
    addLevel->SetColor(Marks::LevelSyncTextColor(pilot.attribute));
    exceedLimit->Show(pilot.exceedLimitStage, unit.hasGoldenStars);
    charaName->SetText(pilot.Name());
    charaLevel->SetText(fmt::format("Lv {}", unit.level));
}

void UnitData::ShowZur(Look const& unit)
{
    bool const isThere = unit.zur;
    zurName->SetActive(isThere);
    emptyZurButton->SetActive(!isThere);
    ExternalResources::ShowOrHide(zurIcon, isThere ? PicturePaths::Zur(*unit.zur, ZurPicture::IconSlot) : "");
    if (isThere)
        zurName->SetText(unit.zur->Name());
    if (auto const* weapon = unit.weapon)
        weaponSet->Show(weapon->Name(), PicturePaths::WeaponKind(weapon->weaponKind, WeaponKindPicture::Icon), Marks::WeaponFrameColor(weapon->rarity));
    else
        weaponSet->Show("");
}

void UnitData::Flash()
{
    constexpr float seconds = 0.4f, brightest = 0.8f;
    exchangeEffect->SetActive(true);
    TweenValue(*exchangeEffect, brightest, 0, seconds, [&light = *exchangeEffect](float alpha) { light.SetAlpha(alpha); }, {.ease = Ease::OutQuad});
}

bool UnitData::IsOnZur(glm::vec2 pixel) const
{
    bool const isOnEither = (zurSet->rect.Contains(pixel) && !characterSet->rect.Contains(pixel)) || weaponSet->button->rect.Contains(pixel);
    return isOnEither && !mercenaryMark->IsActiveSelf();
}

}

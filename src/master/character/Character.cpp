#include "master/character/Character.h"

#include "master/character/Stamina.h"
#include "platform/Log.h"
#include "utility/Numbers.h"

namespace ziz::Master {

CharacterNameRecord const* CharacterRecord::FindNames() const
{
    auto const* names = CharacterNameMaster::GetById(nameId);
    Assert(names, "no name data {}", id);
    return names;
}

CharacterRecord CharacterRecord::New()
{
    CharacterRecord row;
    row.gender = Gender::Other;
    row.promotionPatternId = row.albumType = 1;
    return row;
}

std::string CharacterRecord::Name() const
{
    auto const* names = FindNames();
    return names ? names->name : fmt::format("名前[{}]", id);
}

std::string CharacterRecord::AlbumName() const
{
    auto const* names = FindNames();
    return names ? names->albumName : fmt::format("図鑑名[{}]", id);
}

bool CharacterRecord::IsValideBirthday() const
{
    auto const birthday = ReadDate(Birthday());
    return birthday && birthday->clock.Midnight() != DateTime::At(1500, 1, 1);
}

TextMaster::Rows CharacterRecord::VoiceList() const
{
    auto texts = TextMaster::GetByCharacterId(characterId);
    std::erase_if(texts, [](auto const* text) { return text->priority <= 0; });
    std::ranges::stable_sort(texts, {}, &TextRecord::priority);
    return texts;
}

TextMaster::Rows CharacterRecord::MonologList() const
{
    auto texts = TextMaster::GetByCharacterId(characterId);
    std::erase_if(texts, [](auto const* text) { return text->priority != 0; });
    return texts;
}

int CharacterRecord::stamina() const
{
    return OrDefault(CharacterStaminaMaster::GetById(int(rarity))).stamina;
}

CharacterPromotionParamRecord const& CharacterRecord::promotionParam() const
{
    Assert(promotionPatternId != 0, "id={}:{}", id, promotionPatternId);
    return OrDefault(CharacterPromotionParamMaster::GetById(promotionPatternId));
}

int CharacterRecord::PromoteLevel(int level, int min, int max) const
{
    auto const& [id, curve, factor] = promotionParam();
    float const growth = float(int64_t(max) - min);
    float const here = float(level);
    float const top = float(levelMax);

    switch (curve)
    {
    case 0:
    case 1: return ToInt(std::floor((here - 1) * growth / (top - 1) + float(min)));
    case 2: return ToInt(std::floor(std::pow((here - 1) / (top - 1), factor) * growth + float(min)));
    case 3: return ToInt(std::floor(float(max) - std::pow((here - top) / (1 - top), factor) * growth));
    default: return 0;
    }
}

CharacterParameter CharacterRecord::CalcBaseParameter(int level) const
{
    return {.fighting = PromoteLevel(level, fightMin, fightMax),
            .shooting = PromoteLevel(level, shootMin, shootMax),
            .hit = PromoteLevel(level, hitMin, hitMax),
            .avoidance = PromoteLevel(level, avoidMin, avoidMax),
            .hp = PromoteLevel(level, hpMin, hpMax),
            .criticalRatio = PromoteLevel(level, criticalMin, criticalMax),
            .criticalDamage = PromoteLevel(level, criticalDamageMin, criticalDamageMax)};
}

CharacterMaster::Record const* CharacterMaster::GetById(int characterId, int exceedLimitStage)
{
    for (auto const* row : GetByCharacterId(characterId))
        if (row->exceedLimitStage == exceedLimitStage)
            return row;
    return nullptr;
}

}

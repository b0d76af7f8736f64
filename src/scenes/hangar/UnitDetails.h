// What pilots, ZURs and weapons can do, line by line.
#pragma once

#include "data/guide/PropertyPage.h"
#include "data/guide/SkillPage.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// A skill, a trait, an extra weapon or a number.
struct UnitDetail
{
    std::string icon, name, value;
    bool isAward = false;
    data::rt::PropertyPage page = {};  ///< of what has an explanation of its own
};

std::vector<UnitDetail> SkillsOf(data::rt::Character const& pilot);
std::vector<UnitDetail> SkillsOf(data::rt::ZUR const& zur);
std::vector<UnitDetail> TraitsOf(data::rt::ZUR const& zur);
std::vector<UnitDetail> TraitsOf(data::rt::Weapon const& weapon);
/// The extra weapons mounted on it.
std::vector<UnitDetail> ExtrasOf(data::rt::Weapon const& weapon);

/// With one decimal at most: "999", "1.9K", "2.1B". Rich text gives the letter a colour and a size of its own.
std::string GetKMBFormatText(int64_t value, bool useRichText = false, std::string_view colour = "#FFFFFF", int fontSize = 30);

/// A touch explains it where the line is a button.
class DetailLine : public Component
{
public:
    void Show(UnitDetail const& detail);

private:
    void OnWake() override;

    data::rt::PropertyPage page;
    Ref<Image> icon;
    Ref<Text> name, value;
    Ref<SceneObject> crown;

    FIELDS(DetailLine, icon, name, value, crown)
};

/// As many lines as the layout has, or the word that there is nothing.
class DetailPanel : public Component
{
public:
    void Show(std::vector<UnitDetail> const& details);

private:
    std::vector<Ref<DetailLine>> lines;
    Ref<SceneObject> nothing;

    FIELDS(DetailPanel, lines, nothing)
};

}

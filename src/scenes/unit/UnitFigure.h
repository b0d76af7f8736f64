// Who a page is about, at its left: the figure, with name, rank and stars.
#pragma once

#include "data/runtime/Character.h"
#include "data/runtime/Zur.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// On `unit/Figure`.
class UnitFigure : public Component
{
public:
    void Show(data::rt::Character const& pilot);
    void Show(data::rt::ZUR const& zur);
    /// Beside the stars.
    void SetNote(std::string text) { note->SetText(std::move(text)); }

private:
    void ShowRank(Rarity shown, std::string name, int stage, bool isGolden = false);

    Ref<Image> rays, person, rarity;
    Ref<AttributeMark> attribute;
    Ref<Text> unitName, note;
    Ref<Stars> stars;

    FIELDS(UnitFigure, rays, person, rarity, attribute, unitName, note, stars)
};

}

// Draws one of each control into a picture. Use: widgets [FILE.png]
#include "platform/Program.h"
#include "platform/Frame.h"
#include "platform/SceneObject.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"

using namespace platform;

namespace {

SceneObject& AddColumn(SceneObject& canvas, std::string name, float x)
{
    auto& column = canvas.AddChild(std::move(name)).Add<VerticalLayoutGroup>();
    column.spacing = 32;
    column.rect.SetAnchors({0, 0}, {0, 1});
    column.rect.SetPivot({0, 1});
    column.rect.SetOffsets({x, 40}, {x + 700, -40});
    return column.Object();
}

void AddButtons(SceneObject& column)
{
    column.AddChild("出撃する").Add<Button>();
    column.AddChild("使えない").Add<Button>().SetInteractable(false);
    column.AddChild("BGMを再生").Add<Toggle>().SetIsOn(true);
    column.AddChild("通知を受け取る").Add<Toggle>();
    column.AddChild("音量").Add<Slider>().SetValue(0.6f);
    auto& number = column.AddChild("ID").Add<InputField>();
    number.SetPlaceholder("プレイヤーIDを入力");
    auto& name = column.AddChild("名前").Add<InputField>();
    name.SetText("ケイヴァロ 三号機");
    auto& order = column.AddChild("並び順").Add<Dropdown>();
    order.SetOptions({"レアリティ", "レベル", "入手順"});
    order.SetValue(1);
}

void AddList(SceneObject& column)
{
    auto& list = column.AddChild("一覧").Add<ScrollRect>();
    for (int i = 1; i <= 12; ++i)
        list.Content().AddChild(fmt::format("装備 No.{}", i)).Add<Button>();
    auto& bar = column.AddChild("バー").Add<Scrollbar>();
    bar.direction = SlideDirection::LeftToRight;
    bar.rect.SetSizeDelta({640, 24});
    list.horizontalScrollbar = bar;
}

void AddPictures(SceneObject& column)
{
    auto& text = column.AddChild("説明").Add<Text>();
    text.rect.SetSizeDelta({700, 200});
    text.SetText("<size=60>大きな文字</size>と<color=#ffcc33>色</color>のついた文章は、右の端まで来ると次の行へ続きます。");
    for (auto const fill : {ImageFill::FromLeft, ImageFill::Clockwise})
    {
        auto& gauge = column.AddChild("ゲージ").Add<Image>();
        gauge.rect.SetSizeDelta(fill == ImageFill::FromLeft ? glm::vec2(500, 40) : glm::vec2(160, 160));
        gauge.SetFill(fill);
        gauge.SetFillAmount(0.7f);
        gauge.SetColor({0.3f, 0.9f, 0.5f, 1});
    }
}

}

int main(int count, char** arguments)
{
    Program program({.offscreen = true});
    auto& canvas = SceneTree::Persistent().Add("Canvas");
    canvas.Add<Canvas>();
    auto& first = AddColumn(canvas, "Controls", 60);
    AddButtons(first);
    AddList(AddColumn(canvas, "List", 820));
    AddPictures(AddColumn(canvas, "Pictures", 1560));
    program.RunFrame(0.02, {});
    program.RunFrame(0.02, {{.kind = InputKind::PointerDown, .position = {100, 670}}});
    first.Find("名前")->Get<InputField>()->Edit();
    first.Find("並び順")->Get<Dropdown>()->Open();
    program.RunFrame(0.02, {});
    SavePng(count > 1 ? arguments[1] : "widgets.png", program.Screenshot());
    SceneTree::EndPersistent();
}

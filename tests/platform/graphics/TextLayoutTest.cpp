#include "platform/graphics/TextLayout.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

/// At this size an ideograph is 10 wide, and a line 12 high.
constexpr TextStyle Ten{.size = 10};

TextLayout Layout(std::string_view text, TextStyle const& style, glm::vec2 box)
{
    TextLayout layout;
    layout.SetText(text, style);
    layout.Place(box);
    return layout;
}

/// The lines as read, with "|" between them.
std::string Shown(std::string_view text, TextLayout const& layout)
{
    std::string shown;
    for (TextLine const& line : layout.Lines())
    {
        for (TextGlyph const& glyph : layout.Glyphs().subspan(line.begin, line.end - line.begin))
            if (glyph.character == U'…' && glyph.byte == text.size())
                shown += "...";
            else if (glyph.character != '\n')
                shown += text.substr(glyph.byte, glyph.character < 0x80 ? 1 : glyph.character < 0x800 ? 2 : 3);
        shown += '|';
    }
    shown.pop_back();
    return shown;
}

}

TEST(TextLayout, BreaksLinesAsJapaneseIsRead)
{
    struct { std::string_view text; float width; std::string_view lines; } const cases[] = {
        {"パイロットと機体", 40, "パイロッ|トと機体"},
        {"出撃します。次へ", 50, "出撃しま|す。次へ"},           // no closing mark goes first
        {"一二三四「五六」", 50, "一二三四|「五六」"},           // no opening one goes last
        {"一二チェック", 30, "一二|チェッ|ク"},                 // no small kana goes first
        {"待て……次", 35, "待て|……次"},                        // these dots stay together
        {"ready to go now", 45, "ready to |go now"},           // spaces hang over the end
        {"機体ZUR-01を見る", 50, "機体|ZUR-01を|見る"},
        {"Supercalifragilistic", 50, "Supercalif|ragilistic"}, // no word fits: it is cut
        {"、、、、", 20, "、、|、、"},
        {"機体の整備、終わっています。三回見ました", 150, "機体の整備、終わっています。|三回見ました"},     // no word is cut
        {"立って書類を読んでいます。", 80, "立って書類を|読んでいます。"},
        {"立って書類を読んでいます。次も", 80, "立って書類を読ん|でいます。次も"},    // unless that takes more lines
        {"上\n\n下\n", 100, "上||下|"},
        {"左<br>右\r\n端", 100, "左|右|端"},
        {"", 100, ""},
    };
    for (auto const& [text, width, lines] : cases)
        EXPECT_EQ(Shown(text, Layout(text, Ten, {width, 100})), lines);
}

TEST(TextLayout, ReadsTags)
{
    std::string_view const text = "あ<size=20>い<color=red>う</size>え</color><b>お</b><color=#00ff0080>か</color><x>1 < 2";
    TextLayout const layout = Layout(text, Ten, {1000, 100});

    EXPECT_EQ(Shown(text, layout), "あいうえおか<x>1 < 2");
    struct { float size; bool bold; std::optional<Color> color; } const looks[] = {
        {10, false, {}}, {20, false, {}}, {20, false, Color(1, 0, 0, 1)}, {10, false, Color(1, 0, 0, 1)}, {10, true, {}},
        {10, false, Color(0, 1, 0, 128 / 255.0f)}, {10, false, {}}};
    for (size_t i = 0; i < std::size(looks); ++i)
    {
        TextGlyph const& glyph = layout.Glyphs()[i];
        EXPECT_EQ(std::tuple(glyph.size, glyph.bold, glyph.color), std::tuple(looks[i].size, looks[i].bold, looks[i].color)) << i;
    }

    std::string_view const typed = "<b>太字</b>";
    EXPECT_EQ(Shown(typed, Layout(typed, {.size = 10, .tags = false}, {1000, 100})), typed);
}

TEST(TextLayout, FitsTheBoxMadeFromItsPreferredSize)
{
    for (std::string_view text : {"出撃", "残り時間 00:12:34", "<size=33>AVATAR</size> を\n強化する "})
    {
        TextLayout layout;
        layout.SetText(text, {.size = 17, .lineSpacing = 1.3f, .overflow = TextOverflow::Ellipsis});
        glm::vec2 const size{layout.PreferredWidth(), layout.PreferredHeight(layout.PreferredWidth())};
        layout.Place(size);
        EXPECT_EQ(layout.Size(), size) << text;
        EXPECT_TRUE(std::ranges::none_of(layout.Lines(), &TextLine::isCut)) << text;
    }

    TextLayout narrow;
    narrow.SetText("一二三四五六", Ten);
    EXPECT_FLOAT_EQ(narrow.PreferredHeight(20), 36);
}

TEST(TextLayout, StandsWhereItIsAligned)
{
    struct { TextAlign align; TextVertical vertical; glm::vec2 top; } const cases[] = {
        {TextAlign::Left, TextVertical::Top, {0, 0}},
        {TextAlign::Center, TextVertical::Middle, {40, -44}},
        {TextAlign::Right, TextVertical::Bottom, {80, -88}}};
    for (auto const& [align, vertical, top] : cases)
    {
        auto const layout = Layout("中央 ", {.size = 10, .align = align, .vertical = vertical}, {100, 100});
        glm::vec2 const pen = layout.Glyphs()[0].position;
        EXPECT_FLOAT_EQ(pen.x, top.x);
        EXPECT_FLOAT_EQ(pen.y, top.y - 9.8f);
    }
}

TEST(TextLayout, DealsWithTooMuchText)
{
    std::string_view const text = "一二三四五六七八九";
    struct { TextOverflow overflow; bool wrap; std::string_view lines; } const cases[] = {
        {TextOverflow::Visible, true, "一二三|四五六|七八九"},
        {TextOverflow::Truncate, true, "一二三|四五六"},
        {TextOverflow::Ellipsis, true, "一二三|四五..."},
        {TextOverflow::Truncate, false, "一二三"},
        {TextOverflow::Ellipsis, false, "一二..."},
        {TextOverflow::Shrink, true, "一二三四五|六七八九"},
        {TextOverflow::Shrink, false, "一二三四五..."}};
    for (auto const& [overflow, wrap, lines] : cases)
        EXPECT_EQ(Shown(text, Layout(text, {.size = 10, .minSize = 5, .overflow = overflow, .wrap = wrap}, {30, 25})), lines);

    EXPECT_FLOAT_EQ(Layout(text, {.size = 10, .minSize = 5, .overflow = TextOverflow::Shrink}, {30, 25}).FittedSize(), 6);
}

TEST(TextLayout, FindsTheCaretAndWhatWasTapped)
{
    std::string_view const text = "名前ab\n次";
    TextLayout const layout = Layout(text, Ten, {100, 100});
    for (size_t byte : {0, 3, 6, 7, 8, 9, 12})
        EXPECT_EQ(layout.ByteAt(layout.CaretAt(byte)), byte);

    EXPECT_EQ(layout.ByteAt({14, 0}), 3u);       // left half of the second character
    EXPECT_EQ(layout.ByteAt({90, 0}), 8u);       // behind the end of the first line
    EXPECT_EQ(layout.ByteAt({90, -90}), 12u);
    EXPECT_EQ(Layout("", {.size = 10, .align = TextAlign::Center}, {100, 100}).CaretAt(0), glm::vec2(50, -9.8f));
}

TEST(TextLayout, WorksOnlyWhenSomethingChanged)
{
    TextLayout layout = Layout("出撃", Ten, {100, 100});
    EXPECT_FALSE(layout.SetText("出撃", Ten));
    EXPECT_FALSE(layout.Place({100, 100}));
    EXPECT_TRUE(layout.Place({100, 50}));
    EXPECT_TRUE(layout.SetText("帰還", Ten));
    EXPECT_TRUE(layout.Place({100, 50}));
}

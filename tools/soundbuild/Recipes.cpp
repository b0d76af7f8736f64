#include "Recipes.h"

#include <fstream>
#include <sstream>

namespace soundbuild {

std::vector<Block> ReadBlocks(Path const& path)
{
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error("cannot read " + path.string());
    std::vector<Block> blocks;
    std::string text;
    for (int number = 1; std::getline(file, text); ++number)
    {
        auto words = Words(text);
        if (words.empty() || words[0][0] == '#')
            continue;
        if (words[0][0] == '[')
        {
            blocks.push_back({text.substr(1, text.find(']') - 1), {}});
            continue;
        }
        Line line{words[0], text.substr(text.find(words[0]) + words[0].size()), path.string() + ":" + std::to_string(number)};
        if (blocks.empty())
            line.Fail("stands above the first [name]");
        blocks.back().lines.push_back(std::move(line));
    }
    return blocks;
}

std::string Block::Text() const
{
    std::string text = name;
    for (auto const& line : lines)
        text += "\n" + line.name + line.rest;
    return text;
}

std::vector<std::string> Split(std::string const& text, char separator)
{
    std::vector<std::string> pieces;
    std::istringstream stream(text);
    for (std::string piece; std::getline(stream, piece, separator);)
    {
        auto first = piece.find_first_not_of(' ');
        if (first != std::string::npos)
            pieces.push_back(piece.substr(first, piece.find_last_not_of(' ') - first + 1));
    }
    return pieces;
}

std::vector<std::string> Words(std::string const& text)
{
    return Split(text, ' ');
}

Settings::Settings(std::string const& text, std::string const& known)
{
    auto names = Words(known);
    for (auto const& piece : Split(text, ','))
    {
        auto end = piece.find(' ');
        std::string name = piece.substr(0, end);
        if (!std::ranges::count(names, name))
            throw std::runtime_error("\"" + name + "\" is none of: " + known);
        values[name] = end == std::string::npos ? "" : piece.substr(end + 1);
    }
}

std::string Settings::Text(std::string const& name, std::string const& otherwise) const
{
    auto found = values.find(name);
    return found == values.end() ? otherwise : found->second;
}

double Settings::Number(std::string const& name, double otherwise) const
{
    return Curve(name, otherwise).front();
}

std::vector<double> Settings::Curve(std::string const& name, double otherwise) const
{
    std::vector<double> curve;
    for (auto const& value : Split(Text(name), '>'))
    {
        size_t used = 0;
        try
        {
            curve.push_back(std::stod(value, &used));
        }
        catch (std::logic_error const&)
        {
        }
        if (used != value.size())
            throw std::runtime_error("\"" + name + " " + value + "\" is no number");
    }
    if (curve.empty())
        curve.push_back(otherwise);
    return curve;
}

}

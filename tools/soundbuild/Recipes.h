// The form that all texts have: blocks below a [name], lines of settings like "room 0.5, pan -20".
#pragma once

#include "utility/File.h"

namespace soundbuild {

using namespace Extensions;

struct Line
{
    std::string name;  ///< the first word
    std::string rest;
    std::string place;  ///< for messages

    [[noreturn]] void Fail(std::string const& reason) const { throw std::runtime_error(place + ": " + reason); }
};

struct Block
{
    std::string name;
    std::vector<Line> lines;

    std::string Text() const;
};

std::vector<Block> ReadBlocks(Path const& path);
std::vector<std::string> Split(std::string const& text, char separator);  ///< without blanks and empty pieces
std::vector<std::string> Words(std::string const& text);

/// Comma-separated names with their values.
class Settings
{
public:
    Settings() = default;
    /// Fails for a name that is not among the known ones.
    Settings(std::string const& text, std::string const& known);

    bool Has(std::string const& name) const { return values.contains(name); }
    std::string Text(std::string const& name, std::string const& otherwise = "") const;
    double Number(std::string const& name, double otherwise = 0) const;
    /// "900>3000>400": values that follow each other at equal distances.
    std::vector<double> Curve(std::string const& name, double otherwise = 0) const;

private:
    std::map<std::string, std::string> values;
};

}

// How a language's file in texts/ is written: "[9433]" alone on a line begins a text, which ends
// before the next one. Blank lines around a text and lines that begin with "#" don't count.
#pragma once

#include <map>
#include <string>

std::map<int, std::string> readTexts(const std::string& file);  // by number

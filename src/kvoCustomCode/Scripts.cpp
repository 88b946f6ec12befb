#include "kvoCustomCode/Scripts.h"

#include "kvoCustomCode/PaperReader.h"

// To add one: its header above, and a member here.
struct Scripts::All {
    PaperReader papers;
};

Scripts::Scripts() : all_(std::make_unique<All>()) {}
Scripts::~Scripts() = default;

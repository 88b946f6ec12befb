#include "kvoCustomCode/Scripts.h"

// To add one: its header above, and a member here.
struct Scripts::All {};

Scripts::Scripts() : all_(std::make_unique<All>()) {}
Scripts::~Scripts() = default;

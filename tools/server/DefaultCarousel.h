/*
 * Declares what adds the default carousel's package to the jobs.
 */
#pragma once

#include "../Workshop.h"

void addDefaultCarousel(Jobs& jobs);

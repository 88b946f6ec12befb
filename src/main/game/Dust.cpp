// Which dust hangs in the air; the particles follow the two flags when a view is drawn.
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/game/Game.h"

void Game::doNormalDust() {
    printToConsole("DUST -> Setting to NORMAL");
    tarnvel.flags->set(flag::doDarkDustParticle, false);
    tarnvel.flags->set(flag::doNormalDustParticle, true);
}

void Game::doDarkDust() {
    printToConsole("DUST -> Setting to DARK");
    tarnvel.flags->set(flag::doDarkDustParticle, true);
    tarnvel.flags->set(flag::doNormalDustParticle, false);
}

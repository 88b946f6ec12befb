/*
 * Moves the player between the game's views and a map, which is a view of its own. goToMapView()
 * notes the present view in a flag before it changes to the map, and the exit button returns there
 * through mapGoToView(). injectMapUI() matches the icon and the exit button to the view that is
 * current. On the map, hidden_ keeps the other interfaces hidden until it is reset.
 */
#include "main/shell/MapView.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"

void MapView::createMapIcon() {
    icon_ = stage::image("tarnvelflexibles/map.icon.png");
    // Beside the pause button.
    tarnvel.display->displayFloatObject(icon_, Vertical::bottom, Horizontal::left, -5, 110);
    icon_.addTouchListener([this](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) goToMapView();
        return true;
    });
}

void MapView::goToMapView() {
    const int map = tarnvel.switches->mapView;
    if (map <= 0) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: Map View ID is not set but maps are configured. Set the map view id.");
        return;
    }
    printToConsole("MAP: Showing map at view " + std::to_string(map));
    // Must come before viewSet(), or the map itself would be noted as the view to return to.
    tarnvel.flags->set(flag::_mapReturnViewID, tarnvel.views->viewGet());
    tarnvel.views->viewSet(map);
    hidden_ = tarnvel.frame->hideInterfaces.hold();  // otherwise the redraw would show its arrows
    tarnvel.frame->displayImages();
}

void MapView::mapGoToView(int view) {
    if (!tarnvel.switches->useMap) return;
    hidden_.reset();
    // Only sets the view; the caller has to redraw, as the exit button does.
    tarnvel.views->viewSet(view);
}

void MapView::injectMapUI() {
    if (tarnvel.views->viewGet() != tarnvel.switches->mapView) {
        // Let go before the icon's visibility is worked out below, or the map's own hold would
        // keep the icon hidden.
        hidden_.reset();
        exitButton_.remove();
        if (!icon_) createMapIcon();
        icon_.setVisible(inUse && !tarnvel.frame->hideInterfaces);
        icon_.toFront();
        return;
    }
    // Taken here as well, because the map can become the current view without goToMapView().
    hidden_ = tarnvel.frame->hideInterfaces.hold();
    icon_.setVisible(false);
    if (!exitButton_) {
        exitButton_ = tarnvel.display->createStockButton(
            tarnvel.texts->messageGet(121), 340, 120,
            [this] {
                mapGoToView(static_cast<int>(tarnvel.flags->number(flag::_mapReturnViewID)));
                tarnvel.frame->displayImages();
                return true;
            },
            26);
        tarnvel.display->displayFloatObject(exitButton_, Vertical::bottom, Horizontal::left, -40,
                                            40);
    }
    exitButton_.toFront();
}

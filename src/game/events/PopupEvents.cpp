#include "game/events/PopupEvents.h"

#include <map>

namespace critters {

namespace {

// References into a std::map stay valid when entries are added, so a handler may bind to another popup class.
template<class Payload>
using ByClass = std::map<std::type_index, GameSignal<Payload>>;

ByClass<std::shared_ptr<IPopup>> opened;
ByClass<void> closed;

} // namespace

Signal<std::shared_ptr<IPopup>>& PopupOpenedEvent::Of(std::type_index popupType) { return opened[popupType]; }

void PopupOpenedEvent::Trigger(const std::shared_ptr<IPopup>& popup, std::type_index popupType) {
	any.Trigger();
	if (const auto found = opened.find(popupType); found != opened.end()) found->second.Trigger(popup);
}

Signal<>& PopupClosedEvent::Of(std::type_index popupType) { return closed[popupType]; }

void PopupClosedEvent::Trigger(std::type_index popupType) {
	if (const auto found = closed.find(popupType); found != closed.end()) found->second.Trigger();
}

} // namespace critters

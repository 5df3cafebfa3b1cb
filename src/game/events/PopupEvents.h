#pragma once

#include "game/events/EventChannel.h"

#include <typeindex>

namespace critters {

class IPopup;

// Raised when a popup has opened, after its animation. Bind listens to all popups, BindTo to exactly one class, without
// derived classes.
class PopupOpenedEvent {
public:
	// The handler has no parameters.
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return any.Bind(std::move(handler)...);
	}
	// The handler takes the popup or has no parameters.
	template<class Popup, class... Handler>
	static Token BindTo(Handler... handler) {
		return Of(typeid(Popup)).Bind(std::move(handler)...);
	}
	static void Trigger(const std::shared_ptr<IPopup>& popup, std::type_index popupType);

private:
	static Signal<std::shared_ptr<IPopup>>& Of(std::type_index popupType);

	inline static GameSignal<> any;
};

// Raised when a popup has been dismissed, just before it is disposed.
class PopupClosedEvent {
public:
	// The handler has no parameters.
	template<class Popup, class... Handler>
	static Token BindTo(Handler... handler) {
		return Of(typeid(Popup)).Bind(std::move(handler)...);
	}
	static void Trigger(std::type_index popupType);

private:
	static Signal<>& Of(std::type_index popupType);
};

// The first requests that all popups are closed; the second is raised when that is done.
class CloseAllPopupsEventRequest : public EventChannel<CloseAllPopupsEventRequest> {};
class AllPopupsClosedEvent : public EventChannel<AllPopupsClosedEvent> {};

} // namespace critters

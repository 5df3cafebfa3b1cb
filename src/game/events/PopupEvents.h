#pragma once

#include "game/events/EventChannel.h"

#include <typeindex>

class IPopup;

// A popup is open, its animation done. One can listen for any popup or for those of exactly one class; derived classes
// do not count.
class PopupOpenedEvent {
public:
	// The handler takes nothing.
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return any.Bind(std::move(handler)...);
	}
	// The handler takes the popup, or nothing.
	template<class Popup, class... Handler>
	static Token BindTo(Handler... handler) {
		return Of(typeid(Popup)).Bind(std::move(handler)...);
	}
	static void Trigger(const std::shared_ptr<IPopup>& popup, std::type_index popupType);
	static void Dispose();

private:
	static Signal<std::shared_ptr<IPopup>>& Of(std::type_index popupType);

	inline static Signal<> any;
};

// A popup was dismissed and is about to go.
class PopupClosedEvent {
public:
	// The handler takes nothing.
	template<class Popup, class... Handler>
	static Token BindTo(Handler... handler) {
		return Of(typeid(Popup)).Bind(std::move(handler)...);
	}
	static void Trigger(std::type_index popupType);
	static void Dispose();

private:
	static Signal<>& Of(std::type_index popupType);
};

// Asks the popup stack to close everything, and tells that it has done so.
class CloseAllPopupsEventRequest : public EventChannel<CloseAllPopupsEventRequest> {};
class AllPopupsClosedEvent : public EventChannel<AllPopupsClosedEvent> {};

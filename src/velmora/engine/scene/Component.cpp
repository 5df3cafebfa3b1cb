/*
 * Builds a component class's field table and its casts on first use and keeps them in the
 * ComponentType, so later components of the class reuse them. It also switches single components
 * on and off through their object, and logs what their callbacks throw.
 */
#include "velmora/engine/scene/Component.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {

const MemberTable& ComponentType::members() const {
	if (!table) {
		std::shared_ptr<Component> sample(make());
		table = std::make_unique<MemberTable>(
			sample.get(), [](void* component, Members& members) { static_cast<Component*>(component)->List(members); });
	}
	return *table;
}

int NextCastNumber() {
	static int last = 0;
	return last++;
}

void* ComponentType::As(Component& component, const Cast& cast) const {
	constexpr std::ptrdiff_t unknown = PTRDIFF_MAX;
	constexpr std::ptrdiff_t never = PTRDIFF_MAX - 1;
	if (static_cast<int>(offsets.size()) <= cast.number) offsets.resize(cast.number + 1, unknown);
	auto& offset = offsets[cast.number];
	auto* start = reinterpret_cast<char*>(&component);
	if (offset == unknown) {
		void* found = cast.from(component);
		// The distance from the Component to the cast result is the same for every component of
		// one class, so one dynamic_cast serves them all: a result 16 bytes in is stored as 16. A
		// failed cast stores never, so it isn't retried.
		offset = found ? static_cast<char*>(found) - start : never;
	}
	return offset == never ? nullptr : start + offset;
}

void Component::SetEnabled(bool enabled) {
	if (switchedOn == enabled) return;
	// Throws when the object is gone, before the flag changes.
	Object& owner = object();
	switchedOn = enabled;
	owner.RefreshComponent(*this);
}

void Component::ReportFailure(const char* callback) const {
	const std::string where = object_ ? " of " + object_->path() : "";
	Log::Escaped(std::current_exception(), callback + where);
}

void Component::ThrowGone() { throw InvalidOperationException("The component's object has been destroyed"); }

} // namespace velmora

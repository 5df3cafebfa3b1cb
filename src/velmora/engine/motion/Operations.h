#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

namespace velmora {

class Object;

// The visitor with which a component lists the functions that animation events may call; see IOperations.
class Operations {
public:
	template<class Owner, class T>
	Operations& operator()(std::string_view name, Owner* owner, void (T::*operation)()) {
		if (name == wanted) found = [owner, operation](std::int32_t) { (owner->*operation)(); };
		return *this;
	}
	template<class Owner, class T>
	Operations& operator()(std::string_view name, Owner* owner, void (T::*operation)(std::int32_t)) {
		if (name == wanted) found = [owner, operation](std::int32_t number) { (owner->*operation)(number); };
		return *this;
	}

	// Calls the operation of this name on the object or, if none of its components has one, on the nearest ancestor
	// that has. False when there is none.
	static bool Call(const Object& object, std::string_view name, std::int32_t number);

private:
	explicit Operations(std::string_view wanted) : wanted(wanted) {}
	static bool CallOn(const Object& object, std::string_view name, std::int32_t number);

	std::string_view wanted;
	std::function<void(std::int32_t)> found;
};

// A component that receives animation events, without an argument or with an integer:
//     void ListOperations(Operations& operations) override {
//         operations("PlayParticle", this, &ResultView::PlayParticle)("OnMotionEnd", this, &ResultView::OnMotionEnd);
//     }
class IOperations {
public:
	virtual void ListOperations(Operations& operations) = 0;

protected:
	~IOperations() = default;
};

} // namespace velmora

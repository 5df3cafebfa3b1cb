#pragma once

#include <utility>

namespace critters {

// Holds a shared value. Derived classes can react to changes by overriding SetValue.
template<class T>
class Provider {
public:
	virtual ~Provider() = default;
	const T& value() const { return value_; }
	virtual void SetValue(T value) { value_ = std::move(value); }

protected:
	Provider() = default;

private:
	T value_{};
};

} // namespace critters

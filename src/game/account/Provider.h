#pragma once

#include <utility>

// Holds one value for all to read. What else happens when it changes is up to the derived class.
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

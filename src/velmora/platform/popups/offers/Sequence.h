#pragma once

#include <functional>
#include <iterator>
#include <optional>

namespace velmora::Popups {

// A lazy sequence (generator): elements are computed during iteration. It is defined by a function that returns the
// next element, or nothing at the end. Each iteration uses its own copy of the function and thus starts from the
// beginning.
template<class T>
class Sequence {
public:
	using Next = std::function<std::optional<T>()>;

	class Iterator {
	public:
		explicit Iterator(Next next) : next(std::move(next)), current(this->next()) {}
		const T& operator*() const { return *current; }
		Iterator& operator++() {
			current = next();
			return *this;
		}
		bool operator==(std::default_sentinel_t) const { return !current; }

	private:
		Next next;
		std::optional<T> current;
	};

	explicit Sequence(Next next) : next(std::move(next)) {}

	Iterator begin() const { return Iterator(next); }
	std::default_sentinel_t end() const { return {}; }

private:
	Next next;
};

} // namespace velmora::Popups

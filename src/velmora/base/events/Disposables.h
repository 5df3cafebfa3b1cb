#pragma once

#include "velmora/base/Owned.h"

#include <initializer_list>
#include <vector>

namespace velmora {

// Collects what an owner must dispose with itself: subscription tokens, children and handles. Members are disposed in
// the order in which they were added, each once; afterwards the set is empty and can be reused.
class Disposables : public IDisposable {
public:
	void Add(std::shared_ptr<IDisposable> disposable);
	void Add(std::initializer_list<std::shared_ptr<IDisposable>> disposables);
	// Adds a data member of the owner, such as one of its events, without taking ownership.
	void AddPart(IDisposable& part);
	// Takes a member out without disposing it.
	void Remove(const IDisposable* disposable);
	template<class T>
	void Remove(const std::shared_ptr<T>& disposable) {
		Remove(disposable.get());
	}

	// A member that throws does not keep the others from being disposed; the first exception is rethrown at the end.
	void Dispose() override;

	std::size_t size() const { return members.size(); }

private:
	std::vector<std::shared_ptr<IDisposable>> members;
};

} // namespace velmora

/*
 * Keeps the members of an owner in a vector without duplicates or nulls. Removal and disposal both
 * detach members from the vector before letting go of them, so their code may call back into the
 * set.
 */
#include "velmora/base/events/Disposables.h"

#include <algorithm>
#include <exception>

namespace velmora {

void Disposables::Add(std::shared_ptr<IDisposable> disposable) {
	if (!disposable) return;
	// The newest members are the likeliest to be added again.
	if (std::find(members.rbegin(), members.rend(), disposable) != members.rend()) return;
	members.push_back(std::move(disposable));
}

void Disposables::Add(std::initializer_list<std::shared_ptr<IDisposable>> disposables) {
	for (const auto& disposable : disposables) Add(disposable);
}

// Shares ownership of nothing, so the part must outlive its membership.
void Disposables::AddPart(IDisposable& part) { Add(std::shared_ptr<IDisposable>(std::shared_ptr<void>(), &part)); }

void Disposables::Remove(const IDisposable* disposable) {
	auto found = std::find_if(members.begin(), members.end(), [&](auto& member) { return member.get() == disposable; });
	if (found == members.end()) return;
	auto removed = std::move(*found);
	members.erase(found);
}

void Disposables::Dispose() {
	std::exception_ptr failure;
	// Members added during the loop land in the emptied vector and wait for the next Dispose.
	for (const auto& member : std::exchange(members, {})) {
		try {
			member->Dispose();
		} catch (...) {
			if (!failure) failure = std::current_exception();
		}
	}
	if (failure) std::rethrow_exception(failure);
}

} // namespace velmora

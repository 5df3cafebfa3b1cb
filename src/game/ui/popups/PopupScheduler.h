#pragma once

#include <functional>
#include <memory>
#include <vector>

class IPopup;

// Shows popups one after another: each is made only when the one before it has been dismissed.
class PopupScheduler {
public:
	// A maker creates and shows its popup. One that returns null is passed over.
	using Makers = std::vector<std::function<std::shared_ptr<IPopup>()>>;

	static void Sequence(Makers makers) { ContinueSequence(std::move(makers), 0); }
	static void ContinueSequence(Makers makers, std::size_t nextIndex);
};

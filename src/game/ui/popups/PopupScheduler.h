#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace critters {

class IPopup;

// Shows popups one after another. Each is created only after the previous one has been dismissed.
class PopupScheduler {
public:
	// Each function creates and shows one popup. If it returns null, the next one follows at once.
	using Makers = std::vector<std::function<std::shared_ptr<IPopup>()>>;

	static void Sequence(Makers makers) { ContinueSequence(std::move(makers), 0); }
	static void ContinueSequence(Makers makers, std::size_t nextIndex);
};

} // namespace critters

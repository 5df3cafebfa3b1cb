#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/journeys/PlayerJourneyOptions.h"
#include "velmora/platform/journeys/actions/PopupConfirmQueue.h"

namespace velmora::PlayerJourney {

struct ActionExecutedDetails {
	DateTime dateExecution;

	void List(Members& m) { m("DateExecution", dateExecution); }
};

struct ActionExecutedList {
	OrderedMap<std::string, ActionExecutedDetails> actionsExecuted; // by action id

	bool isEmpty() const { return actionsExecuted.size() == 0; }
	void List(Members& m) { m("ActionsExecuted", actionsExecuted); }
};

// Remembers the actions whose popup was shown in the last days, and confirms them to the server. Saved immediately, so
// that no popup is shown twice, even if the app is killed.
class ExecutedActions : public Owned, public IDisposable {
public:
	static constexpr char FileName[] = "pj_ActionExecutedList.bin";

	ExecutedActions(const std::shared_ptr<IFileSystem>& fileSystem, const std::string& fileDirectory,
		std::shared_ptr<PlayerJourneyApi> api, std::shared_ptr<IAnalytics> analytics, IPlatformLogger& logger,
		const PlayerJourneyOptions& options);
	void Dispose() override;

	void Add(const std::string& actionId);
	void AddAndConfirm(const PopupAction& action);
	// Returns false when the action was not executed yet.
	bool ConfirmAgain(const PopupAction& action);

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<PopupConfirmQueue> confirmQueue;
	const FileManager<ActionExecutedList> file;
	ActionExecutedList list;
};

} // namespace velmora::PlayerJourney

#pragma once

#include "engine/tasks/Task.h"
#include "platform/journeys/PlayerJourneyApi.h"
#include "platform/journeys/actions/FileManager.h"
#include "platform/journeys/actions/PopupAction.h"

#include <deque>

namespace Velmora::PlayerJourney {

struct ConfirmActionFile {
	std::vector<PopupAction> confirmQueue;

	bool isEmpty() const { return confirmQueue.empty(); }
	void List(Members& m) { m("ConfirmQueue", confirmQueue); }
};

// Tells the server which popups were shown. An action stays in the file until the server has answered for it, so a
// restart goes on where the app ended. Server errors are retried for ever, one attempt for each delay; any other
// failure drops the action, which the server will then send again.
class PopupConfirmQueue : public Owned, public IDisposable {
public:
	static constexpr char FileName[] = "pj_ConfirmActionFile.bin";

	PopupConfirmQueue(FileManager<ConfirmActionFile> file, std::shared_ptr<PlayerJourneyApi> api,
		std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformLogger> logger, double retryDelayInSeconds);
	// Loads what the last session left, and begins to confirm it.
	void Start();
	void Dispose() override { lifetime.Cancel(); }

	// Whether it waits for its turn; one whose request is under way does not.
	bool Contains(const PopupAction& action) const;
	void Confirm(const PopupAction& action);

private:
	void Enqueue(const PopupAction& action);
	void ConfirmNextPopupAction();
	Task<> ConfirmNextAfterDelay();
	void OnConfirmed(const PopupAction& action);
	void OnConfirmFailed(const PopupAction& action, const ApiError& error);
	void Settle(const PopupAction& action);
	void Save() const;

	const FileManager<ConfirmActionFile> file;
	const std::shared_ptr<PlayerJourneyApi> api;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<IPlatformLogger> logger;
	const double retryDelayInSeconds;
	std::deque<PopupAction> waiting;
	std::vector<PopupAction> inFlight;
	CancellationSource lifetime;
};

} // namespace Velmora::PlayerJourney

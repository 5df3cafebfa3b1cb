#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/journeys/PlayerJourneyApi.h"
#include "velmora/platform/journeys/actions/FileManager.h"
#include "velmora/platform/journeys/actions/PopupAction.h"

#include <deque>

namespace velmora::PlayerJourney {

struct ConfirmActionFile {
	std::vector<PopupAction> confirmQueue;

	bool isEmpty() const { return confirmQueue.empty(); }
	void List(Members& m) { m("ConfirmQueue", confirmQueue); }
};

// Confirms to the server which popups were shown. Pending confirmations are stored in a file and survive a restart.
// Server errors (5xx) are retried indefinitely with a fixed delay. After any other error the action is dropped; the
// server will send it again.
class PopupConfirmQueue : public Owned, public IDisposable {
public:
	static constexpr char FileName[] = "pj_ConfirmActionFile.bin";

	PopupConfirmQueue(FileManager<ConfirmActionFile> file, std::shared_ptr<PlayerJourneyApi> api,
		std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformLogger> logger, double retryDelayInSeconds);
	// Loads pending confirmations of the last session and starts sending them.
	void Start();
	void Dispose() override { lifetime.Cancel(); }

	// Whether the action is waiting. False while its request is in progress.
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

} // namespace velmora::PlayerJourney

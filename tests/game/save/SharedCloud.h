#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

#include <limits>
#include <optional>
#include <string>
#include <utility>
#include <vector>

// RepeatsLooks: the first try of a look fails, and the SDK's next one brings what the copy is by then.
ENUM(CloudState, Answers, AnswersLate, AnswersFromOldCache, RepeatsLooks, RefusesUploads, Fails, StoresButFails,
	DeniesTheCopyOnce);

// The cloud-save service as all devices of a player share it. The documents are files, since each device is a process.
class SharedCloud : public IPlatformCloudSave {
public:
	explicit SharedCloud(std::string folder) : folder(std::move(folder)) {}

	std::string account;
	double answerTime = 0; // in seconds
	int looks = 0;         // by this device
	int answeredLook = 0;  // the last that has brought a copy, in good time or at the second try
	bool hadCopy = false;  // as far as this device knows, since the game began

	// Late answers arrive with the next other state.
	void SetState(CloudState next) {
		if (std::exchange(state, next) != next) GiveAnswers(Never);
	}
	void Pass(double seconds) {
		time += seconds;
		GiveAnswers(time);
	}
	bool isAnswering() const { return !answers.empty(); }

	void FetchDocument(
		const std::string&, std::function<void(const CloudSaveDocument&)> success, ErrorCallback error) override {
		const int look = ++looks;
		if (state == CloudState::Fails) {
			wasLate = false;
			return error({503, "unavailable"});
		}
		if (state == CloudState::DeniesTheCopyOnce) {
			state = CloudState::Answers;
			return error({404, "no document"});
		}
		const std::string source = state == CloudState::AnswersFromOldCache ? formerPath() : path();
		const bool isRepeated = state == CloudState::RepeatsLooks;
		Answer(isRepeated, [this, success, error, source, isRepeated, look, asked = time, found = Read(source)] {
				// Only after some time has another device written since. Within seconds, the service could not prevent
				// that its copy is then replaced.
			const bool isOld = !isRepeated && time - asked > 10;
			const std::optional<CloudSaveDocument> document = isOld ? found : Read(source);
			if (!document) return error({404, "no document"});
			const bool isLate = time - asked > 10;
				// An old copy may count as no answer, and so does one that took more than a minute.
			if ((!isLate || (wasLate && time - asked <= 60)) && source == path()) answeredLook = look;
			wasLate = isLate && !wasLate;
			hadCopy = true;
			success(*document);
		});
	}
	void PublishDocument(const std::string& id, JsonValue data,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error,
		const std::string& accountId) override {
		if (!accountId.empty() && accountId != account) return error({0, "another player"});
		if (state == CloudState::Fails || state == CloudState::RefusesUploads) return error({503, "unavailable"});
		CloudSaveDocument document{id, 1, std::move(data)};
		if (const std::optional<CloudSaveDocument> former = Read(path())) {
			document.timestampInMilliseconds += former->timestampInMilliseconds;
			Files::Copy(path(), formerPath(), true);
		}
		Files::WriteAllText(path(), ToJson(document));
		if (state == CloudState::StoresButFails) return error({500, "stored all the same"});
		Answer(false, [this, success, id, time = document.timestampInMilliseconds] {
			hadCopy = true;
			success({id, time});
		});
	}

private:
	static constexpr double Never = std::numeric_limits<double>::infinity();
	struct PendingAnswer {
		double due;
		std::function<void()> give;
	};

	std::string path() const { return Files::Join(folder, account + ".cloud"); }
	std::string formerPath() const { return path() + ".former"; }
	static std::optional<CloudSaveDocument> Read(const std::string& path) {
		if (!Files::Exists(path)) return {};
		return FromJson<CloudSaveDocument>(Files::ReadAllText(path));
	}
	void Answer(bool isRepeated, std::function<void()> give) {
		const bool isLate = isRepeated || state == CloudState::AnswersLate;
		if (!isLate && answerTime == 0) return give();
		answers.push_back({isLate ? Never : time + answerTime, std::move(give)});
	}
	void GiveAnswers(double until) {
		for (PendingAnswer& answer : std::exchange(answers, {})) {
			if (answer.due <= until)
				answer.give();
			else
				answers.push_back(std::move(answer));
		}
	}

	const std::string folder;
	CloudState state{};
	double time = 0;
	bool wasLate = false;
	std::vector<PendingAnswer> answers;
};

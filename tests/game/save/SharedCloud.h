#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

#include <string>
#include <utility>
#include <vector>

ENUM(CloudState, Answers, AnswersLate, AnswersFromOldCache, Fails, StoresButFails, DeniesTheCopy);

// The cloud-save service as all devices of a player share it. The documents are files, since each device is a process.
class SharedCloud : public IPlatformCloudSave {
public:
	explicit SharedCloud(std::string folder) : folder(std::move(folder)) {}

	std::string account;

	// Late answers arrive with the next other state.
	void SetState(CloudState next) {
		state = next;
		if (state == CloudState::AnswersLate) return;
		for (const auto& answer : std::exchange(late, {})) answer();
	}

	void FetchDocument(
		const std::string&, std::function<void(const CloudSaveDocument&)> success, ErrorCallback error) override {
		if (state == CloudState::Fails) return error({503, "unavailable"});
		if (state == CloudState::DeniesTheCopy) return error({404, "no document"});
		const std::string file = state == CloudState::AnswersFromOldCache ? formerPath() : path();
		Answer([success, error, file] {
			if (Files::Exists(file))
				success(FromJson<CloudSaveDocument>(Files::ReadAllText(file)));
			else
				error({404, "no document"});
		});
	}
	void PublishDocument(const std::string& id, JsonValue data,
		std::function<void(const CloudPublishDocumentResponse&)> success, ErrorCallback error,
		const std::string& accountId) override {
		if (!accountId.empty() && accountId != account) return error({0, "another player"});
		if (state == CloudState::Fails) return error({503, "unavailable"});
		CloudSaveDocument document{id, 1, std::move(data)};
		if (Files::Exists(path())) {
			document.timestampInMilliseconds += FromJson<CloudSaveDocument>(Files::ReadAllText(path()))
													.timestampInMilliseconds;
			Files::Copy(path(), formerPath(), true);
		}
		Files::WriteAllText(path(), ToJson(document));
		if (state == CloudState::StoresButFails) return error({500, "stored all the same"});
		Answer([success, id, time = document.timestampInMilliseconds] { success({id, time}); });
	}

private:
	std::string path() const { return Files::Join(folder, account + ".cloud"); }
	std::string formerPath() const { return path() + ".former"; }
	void Answer(std::function<void()> answer) {
		if (state != CloudState::AnswersLate) return answer();
		late.push_back(std::move(answer));
	}

	const std::string folder;
	CloudState state{};
	std::vector<std::function<void()>> late;
};

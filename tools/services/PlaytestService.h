#pragma once

#include "services/LocalService.h"
#include "velmora/base/Guid.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/collections/OrderedMap.h"

// The running experiments and the recordings that devices have uploaded.
struct PlaytestState {
	struct Recording {
		JsonValue record;
		OrderedMap<std::string, std::string> files; // by name, in Base64

		void List(Members& m) { m("record", record)("files", files); }
	};

	std::vector<JsonValue> experiments; // every device gets all of them
	OrderedMap<std::string, Recording> recordings; // by "<experiment id>/<recording id>"

	void List(Members& m) { m("experiments", experiments)("recordings", recordings); }
};

// The playtest service, and the object storage behind its signed URLs. Devices call it before their player is signed
// in, so no route requires a token.
class PlaytestService : public StatefulService<PlaytestState> {
public:
	void AddRoutes(Router& router) override {
		const std::string recordings = "/experiments/{experiment}/recordings";
		const std::string recording = recordings + "/{recording}";
		router.AddPublic("GET", "/config", [this](const Call&) { return ListOf("experiments", state.experiments); });
		router.AddPublic("POST", recordings, [this](const Call& call) { return Create(call); });
		router.AddPublic(
			"GET", recording, [this](const Call& call) { return ListOf("recordings", {Find(call).record}); });
		router.AddPublic("PUT", recording, [this](const Call& call) { return Update(call); });
		router.AddPublic("GET", recording + "/url/{file}", [this](const Call& call) { return Sign(call); });
		router.AddPublic(
			"PUT", "/storage" + recording + "/url/{file}", [this](const Call& call) { return Store(call); });
	}

	void AddExperiment(std::string_view json) { state.experiments.push_back(JsonValue::Parse(json)); }
	// Scheme and host of the signed URLs; empty for the stand-in's own.
	void SetStorageOrigin(std::string origin) { storageOrigin = std::move(origin); }
	const OrderedMap<std::string, PlaytestState::Recording>& recordings() const { return state.recordings; }

private:
	static ServerResponse ListOf(const std::string& name, const std::vector<JsonValue>& items) {
		return JsonResponse(OrderedMap<std::string, std::vector<JsonValue>>{{name, items}});
	}
	static std::string KeyOf(const Call& call) {
		return call.Argument("experiment") + "/" + call.Argument("recording");
	}

	PlaytestState::Recording& Find(const Call& call) {
		auto* recording = state.recordings.Find(KeyOf(call));
		if (!recording || recording->record.IsNull()) throw HttpError{404, "no such recording"};
		return *recording;
	}

	ServerResponse Create(const Call& call) {
		const JsonValue record = call.Body()["recording"];
		JsonValue& stored = state.recordings[call.Argument("experiment") + "/" + record["id"].AsText()].record;
		if (!stored.IsNull()) throw HttpError{409, "the recording exists"};
		stored = record;
		return ListOf("recordings", {record});
	}

	ServerResponse Update(const Call& call) {
		Find(call).record = call.Body()["recording"];
		return {};
	}

	ServerResponse Sign(const Call& call) {
		const std::string path = "/storage" + call.path;
		signedQueries[path] = "signature=" + Guid::New().ToText();
		const std::string origin = storageOrigin.empty() ? "http://" + call.Header("Host") : storageOrigin;
		const std::string url = origin + path + "?" + signedQueries[path];
		return JsonResponse(OrderedMap<std::string, std::string>{{"url", url}});
	}

	// A file may arrive before its recording's record.
	ServerResponse Store(const Call& call) {
		const std::string* query = signedQueries.Find(call.path);
		if (!query || *query != call.query) throw HttpError{403, "the signature does not match"};
		state.recordings[KeyOf(call)].files.Set(call.Argument("file"), ToBase64(call.body));
		return {};
	}

	std::string storageOrigin;
	OrderedMap<std::string, std::string> signedQueries; // by path
};

#include "velmora/base/Exception.h"
#include "velmora/base/bytes/Compression.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/HttpTransport.h"
#include "velmora/engine/net/Origin.h"

#include <array>
#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <curl/curl.h>
#include <filesystem>
#include <list>
#include <mutex>
#include <openssl/crypto.h>
#include <thread>

namespace velmora {

namespace {

using RealTime = std::chrono::steady_clock;

constexpr int MaxRedirects = 20;
constexpr std::size_t MaxResponseSize = 64 << 20; // of all transfers together, and of each after decompression
constexpr std::size_t MaxHeaderCount = 500;

// Whether the header carries credentials.
bool IsSecret(const HttpHeader& header) {
	const std::string name = ToLower(header.name);
	return name == "authorization" || name == "cookie" || name.ends_with("token");
}

bool IsInside(const std::string& path, const std::string& folder) {
	std::error_code error;
	const auto inner = std::filesystem::weakly_canonical(path, error).string();
	const auto outer = std::filesystem::weakly_canonical(folder, error).string();
	return !folder.empty() && inner.starts_with(outer + "/");
}

HttpResponse ReadFile(const HttpExchange& exchange) {
	int length = 0;
	constexpr std::string_view scheme = "file://";
	char* decoded = ::curl_easy_unescape(nullptr, exchange.url.c_str() + scheme.size(), 0, &length);
	const std::string path(decoded, static_cast<std::size_t>(length));
	::curl_free(decoded);

	const Folders& folders = Folders::Current();
	const bool isOurs = IsInside(path, folders.shipped) || IsInside(path, folders.persistent) ||
		IsInside(path, folders.temporary);
	if (!isOurs || exchange.method != "GET") return HttpResponse::Of(403, {});
	try {
		if (!Files::Exists(path)) return HttpResponse::Of(404, {});
		return HttpResponse::Of(200, Files::ReadAllBytes(path));
	} catch (const FileException& error) {
		return HttpResponse::Failed(HttpOutcome::ConnectionError, error.message());
	}
}

// OpenSSL's exit handler frees what a handshake on another thread still uses, also one of the chat. Whoever uses
// OpenSSL first decides whether it is installed, be it for a hash; so this runs before main and before all other
// initializers.
[[gnu::constructor(101)]] void PreventOpenSSLCleanup() { ::OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr); }

bool IsRedirect(long status) { return (status >= 301 && status <= 303) || status == 307 || status == 308; }

// Done here because libcurl accepts a truncated compressed stream as complete. Throws CompressionException.
std::string Decompress(std::string body, std::string_view contentEncoding) {
	const std::string encoding = ToLower(contentEncoding);
	if (body.empty() || encoding.empty() || encoding == "identity") return body;
	if (encoding == "gzip" || encoding == "x-gzip") return DecompressGZip(body, MaxResponseSize);
	if (encoding == "br") return DecompressBrotli(body, MaxResponseSize);
	throw CompressionException("unknown content encoding " + encoding);
}

// Open connections and resolved host names, for the transfers that share them.
using ConnectionPool = std::shared_ptr<CURLSH>;

ConnectionPool MakeConnectionPool() {
	const ConnectionPool pool(::curl_share_init(), &::curl_share_cleanup);
	::curl_share_setopt(pool.get(), CURLSHOPT_SHARE, CURL_LOCK_DATA_CONNECT);
	::curl_share_setopt(pool.get(), CURLSHOPT_SHARE, CURL_LOCK_DATA_DNS);
	return pool;
}

// Notices when the connections that are kept open may have died without a word: while the device slept, or because it
// is in another network. libcurl's own limit for idle connections does not count sleep.
class ConnectionWatch {
public:
	// To be called before each request.
	bool AreStale() {
		const TimeSpan lastUse = std::exchange(uptime, Device::Current().uptime());
		const std::string lastAddresses = std::exchange(addresses, Device::Current().networkAddresses());
		return uptime - lastUse > LongestIdle || addresses != lastAddresses;
	}

private:
	static constexpr TimeSpan LongestIdle{30 * TimeSpan::TicksPerSecond};

	TimeSpan uptime;
	std::string addresses;
};

// One libcurl transfer, including the redirects that it follows. It lives on the transport's thread.
class Transfer {
public:
	// An empty caFile stands for the system's trust store.
	Transfer(std::shared_ptr<HttpExchange> exchange, CURLM* multi, ConnectionPool connections,
		const std::list<Transfer>& all, const std::string& caFile)
		: exchange(std::move(exchange)),
		  multi(multi),
		  connections(std::move(connections)),
		  all(all),
		  easy(::curl_easy_init()),
		  caFile(caFile),
		  started(RealTime::now()),
		  url(this->exchange->url),
		  method(this->exchange->method),
		  headers(this->exchange->headers),
		  sendsBody(this->exchange->body.has_value()) {}
	Transfer(const Transfer&) = delete;
	Transfer& operator=(const Transfer&) = delete;
	~Transfer() {
		::curl_multi_remove_handle(multi, easy);
		::curl_easy_cleanup(easy);
		::curl_slist_free_all(headerList);
	}

	bool isReleased() const { return exchange->isReleased(); }
	bool Uses(const CURL* handle) const { return easy == handle; }

	// False when the exchange has been completed already.
	bool Begin() {
		const Origin origin(url);
		if (!origin.isSecure() && std::any_of(headers.begin(), headers.end(), IsSecret)) {
			return Fail("Headers that prove who the player is go only over https");
		}
		const auto remaining = RemainingMilliseconds();
		if (remaining < 0) return Fail("Request timeout");

		::curl_easy_reset(easy);
		Set(CURLOPT_SHARE, connections.get());
		Set(CURLOPT_URL, url.c_str());
		Set(CURLOPT_PROTOCOLS_STR, "http,https");
		Set(CURLOPT_TIMEOUT_MS, remaining);
		Set(CURLOPT_NOSIGNAL, 1L);
		Set(CURLOPT_QUICK_EXIT, 1L); // cancelling never waits for a DNS lookup
		Set(CURLOPT_ACCEPT_ENCODING, "gzip, br");
		Set(CURLOPT_HTTP_CONTENT_DECODING, 0L);
		Set(CURLOPT_ERRORBUFFER, problem.data());
		if (!caFile.empty()) Set(CURLOPT_CAINFO, caFile.c_str());
		if (origin.isLoopback()) Set(CURLOPT_NOPROXY, "*");
		SetMethodAndBody();
		SetHeaders();

		response = {};
		wasSent = false;
		Set(CURLOPT_PREREQFUNCTION, &Transfer::BeginSending);
		Set(CURLOPT_PREREQDATA, this);
		Set(CURLOPT_HEADERFUNCTION, &Transfer::TakeHeader);
		Set(CURLOPT_HEADERDATA, this);
		Set(CURLOPT_WRITEFUNCTION, &Transfer::TakeBody);
		Set(CURLOPT_WRITEDATA, this);
		::curl_multi_add_handle(multi, easy);
		return true;
	}

	// Releases whoever waits for the response while the app shuts down.
	void GiveUp() { Fail("The app is closing"); }

	// False when the exchange has been completed; true when it follows a redirect.
	bool End(CURLcode result) {
		long status = 0;
		::curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
		if (result == CURLE_OPERATION_TIMEDOUT) return Fail("Request timeout");
		if (result == CURLE_WRITE_ERROR) return Refuse("The response is too large", status);
		if (result == CURLE_ABORTED_BY_CALLBACK) return Fail("The connection ended before the response");
		// The buffer names host, port or the fault of the certificate, but not every failure fills it.
		if (result != CURLE_OK) return Fail(problem[0] ? problem.data() : ::curl_easy_strerror(result));

		const char* next = nullptr;
		::curl_easy_getinfo(easy, CURLINFO_REDIRECT_URL, &next);
		if (next) return Redirect(next, status);

		if (IsRedirect(status)) {
			return Complete(HttpResponse::Failed(HttpOutcome::ProtocolError, "A redirect names no location", status));
		}
		return Deliver(status);
	}

private:
	template<class Value>
	void Set(CURLoption option, Value value) {
		::curl_easy_setopt(easy, option, value);
	}

	long RemainingMilliseconds() const {
		if (exchange->timeoutInSeconds <= 0) return 0; // no limit
		const auto passed = std::chrono::duration_cast<std::chrono::milliseconds>(RealTime::now() - started).count();
		const long remaining = 1000L * exchange->timeoutInSeconds - passed;
		return remaining > 0 ? remaining : -1;
	}

	void SetMethodAndBody() {
		if (method == "HEAD") {
			Set(CURLOPT_NOBODY, 1L);
		} else if (sendsBody || method == "POST" || method == "PUT" || method == "PATCH") {
			const std::string_view body = sendsBody ? std::string_view(*exchange->body) : "";
			Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
			Set(CURLOPT_POSTFIELDS, body.data());
		}
		Set(CURLOPT_CUSTOMREQUEST, method.c_str());
	}

	void SetHeaders() {
		::curl_slist_free_all(std::exchange(headerList, nullptr));
		// Suppresses libcurl's "Expect: 100-continue", which costs a round trip before a long body.
		headerList = ::curl_slist_append(headerList, "Expect:");
		bool hasType = false;
		for (const HttpHeader& header : headers) {
			hasType |= EqualsIgnoreCase(header.name, "Content-Type");
			const std::string line = header.value.empty() ? header.name + ";" : header.name + ": " + header.value;
			headerList = ::curl_slist_append(headerList, line.c_str());
		}
		if (!hasType) headerList = ::curl_slist_append(headerList, "Content-Type:");
		Set(CURLOPT_HTTPHEADER, headerList);
	}

	bool Redirect(const std::string& next, long status) {
		const Origin from(url);
		const Origin to(next);
		if (++redirects > MaxRedirects) return Fail("Too many redirects");
		if (to.scheme != "https" && to.scheme != "http") return Fail("A redirect led to no web address");
		if (from.scheme == "https" && !to.isSecure()) return Fail("A redirect led from https to http");

		if (!(from == to))
			std::erase_if(headers, [](const HttpHeader& header) { return header.isForHostOnly || IsSecret(header); });
		// Only 307 and 308 preserve a POST and its body.
		if (status == 303 || (status < 303 && method == "POST")) {
			if (method != "HEAD") method = "GET";
			sendsBody = false;
			std::erase_if(
				headers, [](const HttpHeader& header) { return EqualsIgnoreCase(header.name, "Content-Type"); });
		}
		// The body may contain credentials too.
		if (sendsBody && from != to) return Fail("A redirect would send the body to another host");
		url = next;
		::curl_multi_remove_handle(multi, easy);
		return Begin();
	}

	bool Deliver(long status) {
		try {
			HttpResponse complete = HttpResponse::Of(
				status, Decompress(std::move(response.body), response.Header("Content-Encoding")));
			complete.headers = std::move(response.headers);
			return Complete(std::move(complete));
		} catch (const CompressionException& error) {
			return Refuse(error.message(), status);
		}
	}

	bool Refuse(std::string error, long status) {
		return Complete(HttpResponse::Failed(HttpOutcome::DataProcessingError, std::move(error), status));
	}
	bool Fail(std::string error) {
		return Complete(HttpResponse::Failed(HttpOutcome::ConnectionError, std::move(error)));
	}

	bool Complete(HttpResponse outcome) {
		outcome.wasSent = wasSent || redirects > 0;
		exchange->Complete(std::move(outcome));
		return false;
	}

	// When a connection that was kept open breaks before the response, libcurl sends the request again on a new one.
	// What may change something on the server is sent only once.
	static int BeginSending(void* self, char*, char*, int, int) {
		auto& transfer = *static_cast<Transfer*>(self);
		const bool isRepeated = std::exchange(transfer.wasSent, true);
		const bool isHarmless = transfer.method == "GET" || transfer.method == "HEAD";
		return isRepeated && !isHarmless ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
	}

	static std::size_t TakeHeader(const char* bytes, std::size_t, std::size_t count, void* self) {
		auto& headers = static_cast<Transfer*>(self)->response.headers;
		const std::string_view line(bytes, count);
		if (line.starts_with("HTTP/")) headers.clear(); // an interim (1xx) response came before
		if (const std::size_t colon = line.find(':'); colon != line.npos) {
			headers.push_back({std::string(line.substr(0, colon)), std::string(Trim(line.substr(colon + 1)))});
		}
		return headers.size() > MaxHeaderCount ? 0 : count;
	}

	static std::size_t TakeBody(const char* bytes, std::size_t, std::size_t count, void* self) {
		auto& transfer = *static_cast<Transfer*>(self);
		transfer.response.body.append(bytes, count);
		if (!transfer.isTooLarge()) return count;
		transfer.response.body = {}; // makes room for the others at once
		return 0; // aborts the transfer
	}

	bool isTooLarge() const {
		std::size_t total = 0;
		std::size_t longest = 0;
		for (const Transfer& each : all) {
			total += each.response.body.size();
			longest = std::max(longest, each.response.body.size());
		}
		return total > MaxResponseSize && response.body.size() == longest;
	}

	const std::shared_ptr<HttpExchange> exchange;
	CURLM* const multi;
	const ConnectionPool connections;
	const std::list<Transfer>& all;
	CURL* const easy;
	const std::string& caFile;
	const RealTime::time_point started;
	curl_slist* headerList = nullptr;
	std::string url;
	std::string method;
	std::vector<HttpHeader> headers;
	bool sendsBody;
	int redirects = 0;
	bool wasSent = false;
	HttpResponse response;
	std::array<char, CURL_ERROR_SIZE> problem{};
};

// The transport over libcurl's multi interface. All requests share one thread, which starts with the first of them.
class CurlTransport : public IHttpTransport {
public:
	CurlTransport() {
		::curl_global_init(CURL_GLOBAL_DEFAULT);
		// Unlike OpenSSL, libcurl leaves this variable to its caller.
		if (const char* file = std::getenv("SSL_CERT_FILE")) caFile = file;
	}

	~CurlTransport() override {
		if (!thread.joinable()) return;
		{
			std::lock_guard guard(lock);
			isClosing = true;
		}
		::curl_multi_wakeup(multi);
		thread.join();
		::curl_multi_cleanup(multi);
	}

	void Send(std::shared_ptr<HttpExchange> exchange) override {
		std::lock_guard guard(lock);
		if (!thread.joinable()) {
			multi = ::curl_multi_init();
			thread = std::thread([this] { Run(); });
		}
		needsNewConnections |= watch.AreStale();
		arrived.push_back(std::move(exchange));
		::curl_multi_wakeup(multi);
	}

	void Stop(const std::shared_ptr<HttpExchange>&) override {
		std::lock_guard guard(lock);
		if (multi) ::curl_multi_wakeup(multi);
	}

private:
	void Run() {
		while (Accept()) {
			int running = 0;
			::curl_multi_perform(multi, &running);
			int left = 0;
			while (const CURLMsg* message = ::curl_multi_info_read(multi, &left)) {
				if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
			}
			constexpr int milliseconds = 60'000; // a wake-up or the transfers themselves end it sooner
			::curl_multi_poll(multi, nullptr, 0, milliseconds, nullptr);
		}
		for (Transfer& transfer : transfers) {
			transfer.GiveUp();
		}
		transfers.clear();
	}

	// Starts what has arrived and drops what was released. False when the transport closes.
	bool Accept() {
		std::vector<std::shared_ptr<HttpExchange>> fresh;
		bool areStale = false;
		{
			std::lock_guard guard(lock);
			if (isClosing) return false;
			fresh.swap(arrived);
			areStale = std::exchange(needsNewConnections, false);
		}
		if (areStale) connections = MakeConnectionPool(); // transfers that are under way keep theirs
		transfers.remove_if([](const Transfer& transfer) { return transfer.isReleased(); });
		for (auto& exchange : fresh) {
			if (exchange->isReleased()) continue;
			if (EqualsIgnoreCase(exchange->url.substr(0, 7), "file://")) {
				exchange->Complete(ReadFile(*exchange));
			} else if (!transfers.emplace_back(std::move(exchange), multi, connections, transfers, caFile).Begin()) {
				transfers.pop_back();
			}
		}
		return true;
	}

	void End(const CURL* easy, CURLcode result) {
		const auto transfer = std::find_if(
			transfers.begin(), transfers.end(), [easy](const Transfer& each) { return each.Uses(easy); });
		if (!transfer->End(result)) transfers.erase(transfer);
	}

	std::mutex lock;
	std::thread thread;
	std::string caFile; // set before the thread starts
	CURLM* multi = nullptr;
	bool isClosing = false;
	ConnectionWatch watch;
	bool needsNewConnections = true;
	std::vector<std::shared_ptr<HttpExchange>> arrived;
	// Used only by the thread.
	ConnectionPool connections;
	std::list<Transfer> transfers;
};

} // namespace

std::shared_ptr<IHttpTransport> IHttpTransport::MakeDefault() { return std::make_shared<CurlTransport>(); }

} // namespace velmora

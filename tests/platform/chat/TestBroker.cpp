/*
 * Runs a mosquitto process for the chat tests. The constructor picks a port, makes the
 * certificates, writes the configuration, starts the broker and then points OpenSSL's
 * SSL_CERT_FILE at the new CA; the destructor undoes the last two. Port and files outlast Stop, so
 * a later Start brings back the same broker with the same accounts.
 */
#include "platform/chat/TestBroker.h"

#include "base/bytes/Hash.h"
#include "engine/device/Files.h"
#include "http/Responder.h"
#include "kit/RunUntil.h"

#include <arpa/inet.h>
#include <openssl/evp.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

namespace {

constexpr const char* TrustVariable = "SSL_CERT_FILE";

// ./test unpacks the broker into build/broker, beside the folder of this program.
std::string FindBrokerFile(std::string_view name) {
	namespace fs = std::filesystem;
	const fs::path root = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "broker";
	for (const auto& entry : fs::recursive_directory_iterator(root)) {
		// The name alone is not enough, since a folder or another file may share it: a match must
		// lie in an sbin folder or be a shared library.
		const bool isProgram = entry.path().parent_path().filename() == "sbin" || entry.path().extension() == ".so";
		if (isProgram && entry.path().filename() == name) return entry.path();
	}
	throw FileNotFoundException(Format("{0} is missing below {1}", name, root.string()));
}

// The broker's plain password file cannot hold a user name with ":"; its dynamic-security plugin can.
JsonValue Account(const std::string& username) {
	constexpr int Iterations = 101;
	const std::string salt = "twelve bytes";
	std::string hash(EVP_MD_size(EVP_sha512()), '\0');
	// The length -1 lets OpenSSL measure the password itself. Salt and iterations go into the
	// account beside the hash, because the broker has to repeat the same derivation at each login.
	PKCS5_PBKDF2_HMAC(TestBroker::Password, -1, reinterpret_cast<const unsigned char*>(salt.data()), salt.size(),
		Iterations, EVP_sha512(), hash.size(), reinterpret_cast<unsigned char*>(hash.data()));
	JsonValue account = JsonValue::Parse(R"({"roles": [{"rolename": "player"}]})");
	account["username"] = username;
	account["password"] = ToBase64(hash);
	account["salt"] = ToBase64(salt);
	account["iterations"] = Iterations;
	return account;
}

bool IsListening(std::uint16_t port) {
	const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
	const int probe = socket(AF_INET, SOCK_STREAM, 0);
	const bool isConnected = connect(probe, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
	// Start polls this function, so the socket is closed whether or not it connected.
	close(probe);
	return isConnected;
}

std::uint16_t FreePort() {
	// The temporary Responder is gone once its port has been read, which leaves the port to the
	// broker.
	return Responder(Responder::Kind::Tcp, [](int) {}).port();
}

} // namespace

TestBroker::TestBroker(std::string folder) : folder(std::move(folder)), port_(FreePort()) {
	MakeCertificate("ca");
	// Signed with the CA's key, so the CA has to be made first. The address in subjectAltName is
	// the one that clients connect to.
	MakeCertificate("broker", "-CA ca.pem -CAkey ca.key -addext subjectAltName=IP:127.0.0.1");
	WriteConfiguration();
	Start();
	if (const char* trust = std::getenv(TrustVariable)) formerTrust = trust;
	// The parameter of the same name has been moved from, so the path has to come from the member.
	setenv(TrustVariable, Files::Join(this->folder, "ca.pem").c_str(), true);
}

TestBroker::~TestBroker() {
	Stop();
	if (formerTrust)
		setenv(TrustVariable, formerTrust->c_str(), true);
	else
		unsetenv(TrustVariable);
}

void TestBroker::Start() {
	// Both paths are ready before the fork. The child has only the forking thread, and a lock that
	// another thread held, such as the allocator's, would stay locked in it.
	const std::string program = FindBrokerFile("mosquitto");
	const std::string configuration = Files::Join(folder, "broker.conf");
	process = fork();
	if (process < 0) throw InvalidOperationException("The broker's process could not be made");
	if (process == 0) {
		prctl(PR_SET_PDEATHSIG, SIGKILL); // a crashed test leaves no broker behind
		execl(program.c_str(), program.c_str(), "-c", configuration.c_str(), nullptr);
		// Reached only if execl fails. Unlike exit, it runs none of the exit handlers that the
		// child has copied from the test program.
		_exit(EXIT_FAILURE);
	}
	if (!RunUntil([this] { return IsListening(port_); })) throw TimeoutException("The broker does not listen");
}

void TestBroker::Stop() {
	// No process is stored as 0, and kill would send a signal for 0 to the whole process group of
	// the test.
	if (process <= 0) return;
	kill(process, SIGKILL);
	// Waiting removes the ended process and makes sure that it has let go of the port before a new
	// Start. Storing 0 makes a second Stop do nothing.
	waitpid(std::exchange(process, 0), nullptr, 0);
}

void TestBroker::Freeze() {
	if (process <= 0) return;
	kill(process, SIGSTOP);
	// WUNTRACED lets the wait end when the process is halted, not only when it exits. The process
	// stays stored, and Stop can still kill it, as SIGKILL also ends a halted process.
	waitpid(process, nullptr, WUNTRACED);
}

// The new certificate signs itself, as no CA is passed. The destructor still restores the value
// from before the constructor.
void TestBroker::TrustOnlyAForeignCa() {
	MakeCertificate("foreign");
	setenv(TrustVariable, Files::Join(folder, "foreign.pem").c_str(), true);
}

void TestBroker::MakeCertificate(const std::string& name, const std::string& arguments) const {
	// For the name broker this writes broker.key and broker.pem. The folder stands in single
	// quotes, so its path must not contain one. The output of openssl is dropped, but the
	// exception repeats the command.
	const std::string command = Format("cd '{0}' && openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 "
									   "-nodes -days 1 -subj /CN={1} -keyout {1}.key -out {1}.pem {2} 2>/dev/null",
		folder, name, arguments);
	if (std::system(command.c_str()) != 0) throw InvalidOperationException("Failed: " + command);
}

void TestBroker::WriteConfiguration() const {
	// Everything is allowed by default, and the role takes away one topic. Its name must match the
	// role given in Account.
	JsonValue security = JsonValue::Parse(R"({
		"defaultACLAccess":
			{"publishClientSend": true, "publishClientReceive": true, "subscribe": true, "unsubscribe": true},
		"roles": [{"rolename": "player",
			"acls": [{"acltype": "subscribeLiteral", "topic": "chat/project/room/vip", "allow": false}]}]})");
	for (const char* username : {"project:ann", "project:bob"}) security["clients"].Add(Account(username));
	Files::WriteAllText(Files::Join(folder, "security.json"), security.Write());

	// Started by root, the broker would become a user that does not exist. For anybody else that line has no effect.
	constexpr const char* Configuration = R"(user root
log_dest none
max_queued_messages 0
set_tcp_nodelay true
plugin {2}
plugin_opt_config_file {0}/security.json
listener {1} 127.0.0.1
certfile {0}/broker.pem
keyfile {0}/broker.key
)";
	Files::WriteAllText(Files::Join(folder, "broker.conf"),
		Format(Configuration, folder, port_, FindBrokerFile("mosquitto_dynamic_security.so")));
}

/*
 * Runs an HTTP or HTTPS server on a free local port, in a thread of its own. Requests are recorded
 * and answered from a table, and both are shared with the test's thread under one mutex. For HTTPS
 * a self-signed certificate is made first and handed to the game's web client. The constructor
 * returns once the server is listening, and the destructor stops it before its thread is joined.
 */
#include "tests/game/services/TestServer.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "engine/net/WebRequest.h"
#include "tests/support/HttpLib.h"

namespace tallivar {
namespace {

// The certificate is its own authority, so a client accepts it if it is given the same
// certificate. Expired, OtherName and UnknownAuthority each spoil one condition and leave the
// others intact.
std::unique_ptr<httplib::Server> MakeSecureServer(TestServer::Security security) {
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
    X509* own = certificate.get();
    X509_set_version(own, X509_VERSION_3);
    X509_gmtime_adj(X509_getm_notBefore(own), -7200);
    // An expired certificate ends one hour ago but starts two hours ago, so its period is still a
    // valid one.
    X509_gmtime_adj(X509_getm_notAfter(own), security == TestServer::Security::Expired ? -3600 : 86400);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(own), "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("Test"), -1, -1, 0);
    X509_set_issuer_name(own, X509_get_subject_name(own));
    X509_set_pubkey(own, key.get());
    // The address in the URL is an IP address, which has to match an IP entry here; a DNS entry
    // doesn't count for it.
    X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name,
                                                security == TestServer::Security::OtherName ? "DNS:elsewhere.invalid" : "IP:127.0.0.1");
    X509_add_ext(own, names, -1);
    X509_EXTENSION_free(names);
    // Signing comes last, because the signature covers the fields set above.
    X509_sign(own, key.get(), EVP_sha256());

    if (security != TestServer::Security::UnknownAuthority) {
        const std::unique_ptr<BIO, int (*)(BIO*)> memory(BIO_new(BIO_s_mem()), BIO_free);
        PEM_write_bio_X509(memory.get(), own);
        char* text = nullptr;
        const long length = BIO_get_mem_data(memory.get(), &text);
        // The text belongs to the BIO and has no terminating zero, so it is copied by length
        // before the BIO is freed.
        The<WebClient>().extraAuthority.assign(text, length);
    }
    return std::make_unique<httplib::SSLServer>(own, key.get());
}

}  // namespace

struct TestServer::Running {
    void Serve(const httplib::Request& request, httplib::Response& reply) {
        const std::lock_guard lock(mutex);
        // The target still has its query, unlike the path used for the lookup below. For an upload
        // the content of the file is kept instead of the raw body.
        seen.push_back({request.method,
                        request.target,
                        request.has_file("file") ? request.get_file_value("file").content : request.body,
                        {request.headers.begin(), request.headers.end()}});
        const auto [status, body] = answers.contains(request.path) ? answers.at(request.path) : std::pair(404, std::string());
        reply.status = status;
        status == 302 ? reply.set_redirect(body) : reply.set_content(body, "application/octet-stream");
    }

    std::mutex mutex;
    std::map<std::string, std::pair<int, std::string>> answers;
    std::vector<Received> seen;
    std::unique_ptr<httplib::Server> server;
    // Declared last, so it is destroyed and joined first, while the server and the data it uses
    // still exist.
    std::jthread serving;
};

TestServer::TestServer(Security security) : running_(std::make_unique<Running>()) {
    setenv("no_proxy", "127.0.0.1", 1);
    // Writing to a connection that the client has closed would otherwise end the whole process.
    std::signal(SIGPIPE, SIG_IGN);
    running_->server = security == Security::None ? std::make_unique<httplib::Server>() : MakeSecureServer(security);
    httplib::Server& server = *running_->server;
    const httplib::Server::Handler serve = [this](const httplib::Request& request, httplib::Response& reply) {
        running_->Serve(request, reply);
    };
    server.Get(".*", serve).Post(".*", serve).set_keep_alive_max_count(1);
    // Binding comes before listening, so the port chosen by the system is known for the URL.
    url_ = Format("{0}://127.0.0.1:{1}", security == Security::None ? "http" : "https", server.bind_to_any_port("127.0.0.1"));
    running_->serving = std::jthread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// Without this, joining the thread would wait forever, since listening ends only on stop.
TestServer::~TestServer() { running_->server->stop(); }

void TestServer::Answer(const std::string& path, std::string body, int status) {
    const std::lock_guard lock(running_->mutex);
    running_->answers[path] = {status, std::move(body)};
}

std::vector<TestServer::Received> TestServer::Seen() const {
    const std::lock_guard lock(running_->mutex);
    // Returns a copy, which the test can read while more requests arrive.
    return running_->seen;
}

}  // namespace tallivar

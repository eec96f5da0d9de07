#pragma once

#include "connector/connector_config.h"
#include "connector/forward_handler.h"
#include "connector/request.h"

namespace zizod {

/// The way to the gateway for the rest of the program; there is at most one connection at a time. Screens send through
/// `ask`.
class ConnectorManager {
public:
    /// Ends the former connection in silence and starts a new one. Processors stay with the former handler, so they
    /// are added anew after each call.
    static void setup(ConnectorConfig config, Ref<ActionCallback> defaultCallback = {},
                      Ref<ConnectorListener> listener = {}, Ref<ActionCallbackListener> callbackListener = {},
                      Ref<ForwardHandler> forwardHandler = {});
    /// Ends the link without telling the listener. Requests in flight will time out.
    static void destroy();
    /// Ends the requests in flight as failed now, for when no answer can come any more.
    static void abandonRequests();
    /// As before the first `setup`: also forgets processors and requests in flight. For the end of a run or a test.
    static void reset();

    /// Whether the link is as good as lost, however open it looks: nothing has come since that moment.
    static bool isSilentSince(Ms moment);
    /// Ends the link as if the gateway had closed it.
    static void lose();

    static bool isConnected();
    /// The handshake is over. Before that the gateway can read no request, and nothing is enciphered.
    static bool isJoined();
    /// The live settings of the latest connection, also after it has ended.
    static ConnectorConfig& config();
    static void queryServices(std::string serviceType);
    static void leave();

    /// `tip` says in a word what is being waited for. No function is called while there is no link.
    template<class Reply>
    static void request(const Request<Reply>& request, const std::string& tip = "",
                        std::type_identity_t<RequestFunctions<Reply>> own = {}) {
        RequestFunctions<GeneralResponse> untyped{.onError = std::move(own.onError),
                                                  .onTimeout = std::move(own.onTimeout),
                                                  .onSend = std::move(own.onSend),
                                                  .onClear = std::move(own.onClear),
                                                  .quiet = own.quiet,
                                                  .afterFailure = std::move(own.afterFailure)};
        if (own.onSuccess)
            untyped.onSuccess = [typed = std::move(own.onSuccess)](GeneralResponse& reply, GeneralRequest& sent) {
                typed(static_cast<Reply&>(reply), sent);
            };
        if (own.onLate)
            untyped.onLate = [typed = std::move(own.onLate)](GeneralResponse& reply) {
                typed(static_cast<Reply&>(reply));
            };
        send(request, Reply::staticType(), tip, std::move(untyped));
    }
    /// The same for a request whose reply class is known only at run time.
    static void send(const GeneralRequest& request, const RecordType& reply, const std::string& tip,
                     RequestFunctions<GeneralResponse> own);

    /// Hears every record of exactly this class that answers no request.
    template<class Push> static void addBroadcastProcessor(Step<Push> process) {
        forwardHandler().addProcessor(Push::staticType(),
                                      [process](Record& message) { process(static_cast<Push&>(message)); });
    }
    /// As if the server had pushed it.
    static void broadcastMessage(Ref<Record> message);

    static ForwardHandler& forwardHandler();
};

} // namespace zizod

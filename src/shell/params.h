#pragma once

#include "platform/xml.h"

namespace zizod {

/// What the launcher hands to the game. What it doesn't set keeps the value written here.
struct StartParameters {
    Ref<Xml> xmlConfig;                      ///< The root of "config.xml".
    std::map<std::string, std::string> page; ///< The parameters of the hosting page.
    std::string encodeKey;                   ///< The connector's key. Never log it.
    bool nocache = false;                    ///< Every file is asked for under a new query.
    std::string version;                     ///< Of the resources; the query otherwise.
    double scaleFactor = 2.0 / 3;
    bool useFrameworkAtlas = true;     ///< Figures take their pictures from the atlases that the display has made.
    bool useUIAMF = true;              ///< Layouts come from the bundle, not from a file each.
    std::string useCompressedTextures; ///< The kinds of art whose pictures end in ".aaa".
};

/// The one way to the start parameters and "config.xml". What is missing reads as empty or false.
class Params {
public:
    static constexpr auto PC = "pc_versions", IOS = "ios_versions", AND = "and_versions";

    static void setup(StartParameters parameters);
    static const StartParameters& params();

    /// Never empty.
    static Ref<Xml> getXmlConfig();
    /// An attribute of an element below the root, such as "loginSdkId" of "coop".
    static std::string setting(const std::string& element, const std::string& attribute);
    static const Bytes& getEncodeKey() { return params().encodeKey; }

    static std::string getOs() { return getXmlConfig()->attribute("os"); }
    /// Whatever is no PC counts as a phone.
    static bool isPC() { return getOs() == PC; }
    static bool isIOS() { return getOs() == IOS; }
    static bool isAndroid() { return getOs() == AND; }
    static bool isDebug() { return getXmlConfig()->attribute("debugFlag") == "true"; }
    static bool isDev() { return getXmlConfig()->attribute("dev") == "true"; }
    static std::string getVersion() { return getXmlConfig()->attribute("version"); }

    static std::string getResBase() { return setting("res", "base"); }
    static std::string getWebBase() { return setting("webserver", "base"); }
    static std::string getNoticeBase() { return setting("webserver", "notice"); }
    /// Whether the connector greets the gateway with a preamble.
    static bool getTgw() { return setting("webserver", "tgw") == "true"; }

    /// The atlas that stands in for this one, by an "atlasMap" such as "500:501,502;600:601"; else the id itself.
    static std::string getMappedAtlas(const std::string& id);
};

} // namespace zizod

#pragma once

#include "display/stage_fixture.h"
#include "platform/temporary_storage.h"
#include "shell/assets.h"
#include "shell/params.h"

namespace zizod {

/// A test with a stage, an empty storage folder, and an empty application folder that it fills with resources.
class ShellFixture : public StageFixture {
public:
    ShellFixture() {
        runOn(Params::PC);
        Assets::reset();
    }
    ~ShellFixture() override {
        scope.end();
        Assets::reset();
        Params::setup({});
    }

    static void runOn(const std::string& os) {
        Params::setup({.xmlConfig = readXml("<config os='" + os + "'><res base='res' atlasMap='7:8'/></config>")});
    }
    static void ship(const std::string& path, const Bytes& content) {
        ASSERT_TRUE(files::write(files::at(files::application, path), content));
    }

private:
    TemporaryStorage storage_, application_{files::application};
};

} // namespace zizod

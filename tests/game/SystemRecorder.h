// Stands in for the system's dialogs, and remembers what the game hands to them.
#pragma once

#include <string>
#include <vector>

#include "platform/widgets/Dialogs.h"

// It puts itself in place of the system's dialogs for as long as it lives. Mails, pictures,
// ratings, store pages and links go into one list in the order of the calls, so a test can check
// their sequence too.
struct SystemRecorder : dialogs::SystemDialogs {
    SystemRecorder() { dialogs::replaceSystem(this); }
    // Leaves no pointer to the destroyed recorder behind.
    ~SystemRecorder() override { dialogs::replaceSystem(nullptr); }

    bool canComposeMail() override { return true; }
    bool canMailPictures() override { return true; }
    bool composeMail(const dialogs::Mail& mail) override {
        handedOver.push_back(mail.to + ": " + mail.body);
        mails.push_back(mail);
        return true;
    }
    bool canShare(const std::string& service) override { return service == "share"; }
    // The callback is not called, so a test sees what was shared but no outcome.
    bool share(const dialogs::Share& share, std::function<void(const std::string&)>) override {
        handedOver.push_back(share.image);
        return true;
    }
    bool canRate() override { return true; }
    bool rate() override {
        handedOver.push_back("rating");
        return true;
    }
    bool canShowStore() override { return false; }
    bool showStore(const std::string& id) override {
        handedOver.push_back(id);
        return hasStore;
    }
    bool openUrl(const std::string& url) override {
        handedOver.push_back(url);
        return true;
    }

    std::vector<std::string> handedOver;
    // What showStore() reports; a test may set it to false. The id is recorded either way.
    bool hasStore = true;
    std::vector<dialogs::Mail> mails;
};

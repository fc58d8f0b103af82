#include "screens/check/PageMedia.h"

#include "core/Messages.h"
#include "engine/ui/Button.h"
#include "screens/check/EnergyCheck.h"
#include "screens/notes/NotizEditViewController.h"
#include "screens/photos/FotoViewController.h"
#include "screens/photos/TakeFotos.h"

REGISTER_COMPONENT(PageMedia)

void PageMedia::OnStart() {
    Find<Button>("ButtonNotiz")->OnClick.Add(this, &PageMedia::NotizButtonClicked);
    Find<Button>("ButtonFoto")->OnClick.Add(this, &PageMedia::FotoButtonClicked);
    Transaction::OnCommit.Add(this, [this](const Changes&) { ShowIcons(); });
    m_notes = Above<EnergyCheck>()->Find<ContainerController>("Notes");
    m_notes->NavigationController->PushViewController<EmptyViewController>(false)->Title = {"Zurück", "Back"};
    m_notes->NavigationController->OnViewChanged.Add(this, [this](const Ref<ViewController>& screen) {
        if (screen->Get<EmptyViewController>()) m_notes->Host().Active = false;
    });
}

void PageMedia::Show(const Page& page) {
    m_page = page.Context;
    m_title = page.Title;
    Find("ButtonNotiz")->Active = page.HasNote;
    Find("ButtonFoto")->Active = page.HasPhoto;
    ShowIcons();
}

Projekt& PageMedia::Project() const { return *Above<EnergyCheck>()->House().Owner; }

Ref<ProjectNote> PageMedia::Note() const {
    for (ProjectNote& note : Project().Notizen)
        if (note.OwnerType == m_page) return &note;
    return nullptr;
}

Ref<Media> PageMedia::Foto() const {
    for (Media& foto : Project().Fotos)
        if (foto.OwnerType == m_page) return &foto;
    return nullptr;
}

void PageMedia::ShowIcons() {
    constexpr Colour HELD(1, 235 / 255.0f, 130 / 255.0f);
    if (!Above<EnergyCheck>()->HasHouse()) return;
    Find<Icon>("ButtonNotiz/Icon")->Color = Note() ? HELD : Colour();
    Find<Icon>("ButtonFoto/Icon")->Color = Foto() ? HELD : Colour();
}

void PageMedia::NotizButtonClicked() {
    Ref<ProjectNote> note = Note();
    if (!note) note = Project().AddNotiz(m_title.Text(), "", m_page);
    if (!note)
        return Tell({"Die Notiz konnte nicht gespeichert werden. " + DbManager::Failure.de,
                     "The note could not be saved. " + DbManager::Failure.en},
                    {"Fehler", "Error"});
    m_notes->Host().Active = true;
    NotizEditViewController::Open(*m_notes->NavigationController, note);
}

void PageMedia::FotoButtonClicked() {
    if (const Ref<Media> foto = Foto()) return OpenFoto(foto);
    TakeFotos(*this, Project(), m_page, [this, page = m_page] {
        if (page != m_page) return;  // the user has opened another page
        if (const Ref<Media> foto = Foto()) OpenFoto(foto);
    });
}

void PageMedia::OpenFoto(Ref<Media> foto) {
    if (m_foto) return;
    m_foto = ViewController::Create<FotoSceneViewController>(m_notes->Host().Parent());
    m_foto->Initialize(foto);
    m_foto->FadeIn();
    const auto close = [this] { std::exchange(m_foto, nullptr)->FadeOut(); };
    m_foto->OnBackClicked.Add(this, close);
    m_foto->OnDeleteClicked.Add(this, [close, foto] {
        if (foto->TryDelete()) return close();
        FotoViewController::Fotos.TellResult(0, 1);
    });
}

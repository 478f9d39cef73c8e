#include "devgui/shell/ZCApplicationMap.h"

#include "basegui/app/ZCSettings.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/ZCStringsMapIdiomas.h"
#include "core/values/ZCTraductorApp.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QApplication>
#include <QIcon>
#include <QNetworkReply>
#include <QPixmap>

#include <algorithm>

namespace {

const char* const szClaveLocale = "Locale";
const char* const szClaveLocaleSistema = "IsTheSystemLocale";

bool TieneIdioma(const QList<QLocale>& idiomas, const QLocale& buscado)
{
    return std::any_of(idiomas.begin(), idiomas.end(),
                       [&](const QLocale& idioma) { return idioma.language() == buscado.language(); });
}

} // namespace

ZCApplicationMap::ZCApplicationMap(const QString& szNombre) : ZCApplication(szNombre), m_pTraductor(new ZCTraductorApp)
{
    m_pTraductor->SetPathFicherosIdiomas(QCoreApplication::applicationDirPath());
    m_pTraductor->AddLibrerias({ZCTraductorApp::QtBase, ZCTraductorApp::QtScript, ZCTraductorApp::QtDeclarative,
                                ZCTraductorApp::QtXmlPatterns, ZCTraductorApp::ZCLBasica, ZCTraductorApp::ZCLGui,
                                ZCTraductorApp::ZCLGuiMap});
    ZCCalculador::Init();
    ZCEsperaServidor::Instala();
    QCoreApplication::setOrganizationName(QStringLiteral("Zintra"));
    QCoreApplication::setApplicationName(szNombre);
    QCoreApplication::setApplicationVersion(QStringLiteral("7.0"));
    LeePersonalizacionLogin();
}

ZCApplicationMap::~ZCApplicationMap() { delete m_pTraductor; }

bool ZCApplicationMap::SetCurrentLocale(const QLocale& locale, bool bIsTheSystemLocale)
{
    m_bIsTheSystemLocale = bIsTheSystemLocale;
    const bool bTraducido = m_pTraductor->SetCurrentLocale(locale) ||
                            (!bIsTheSystemLocale && m_pTraductor->SetCurrentLocale(QLocale::system())) ||
                            m_pTraductor->SetCurrentLocale(QLocale(QLocale::Spanish, QLocale::AnyCountry));
    QLocale::setDefault(locale);
    ZCStringsMapIdiomas::m_localeCurrent = locale;
    emit currentLocaleChange(locale);
    return bTraducido;
}

void ZCApplicationMap::SetIdiomasCaja(const ZCMapCaja* pCaja)
{
    if (!pCaja)
        return;
    m_pTraductor->SetIdiomasDisponibles(pCaja->GetIdiomas());
    CompruebaIdiomasCaja(pCaja);
}

void ZCApplicationMap::CompruebaIdiomasCaja(const ZCMapCaja* pCaja)
{
    if (!pCaja)
        return;
    const QList<QLocale> idiomas = pCaja->GetIdiomas();
    QLocale& actual = ZCStringsMapIdiomas::m_localeCurrent;
    if (idiomas.isEmpty() || TieneIdioma(idiomas, actual))
        return;
    const QLocale sistema = QLocale::system();
    actual = TieneIdioma(idiomas, sistema) ? sistema : idiomas.first();
}

void ZCApplicationMap::SaveSettingsIdiomas(const QLocale& locale, bool bIsTheSystemLocale)
{
    ZCSettings ajustes;
    ajustes.setValue(szClaveLocale, locale.name());
    ajustes.setValue(szClaveLocaleSistema, bIsTheSystemLocale);
    m_bIdiomasGuardados = true;
}

void ZCApplicationMap::LoadSettings()
{
    ZCApplication::LoadSettings();
    QString locale = m_szLoginLocale;
    bool delSistema = locale.isEmpty();
    if (locale.isNull()) {
        const ZCSettings ajustes;
        locale = ajustes.value(szClaveLocale).toString();
        delSistema = ajustes.value(szClaveLocaleSistema, m_bIsTheSystemLocale).toBool();
    }
    SetCurrentLocale(delSistema ? QLocale::system() : QLocale(locale), delSistema);
}

void ZCApplicationMap::SaveSettings() { ZCApplication::SaveSettings(); }

void ZCApplicationMap::OnDownloadFinishedWindowIcon(QNetworkReply* pReply)
{
    QPixmap icono;
    if (pReply->error() == QNetworkReply::NoError && icono.loadFromData(pReply->readAll()))
        QApplication::setWindowIcon(QIcon(icono));
    pReply->deleteLater();
}

#include "moc_ZCApplicationMap.cpp"

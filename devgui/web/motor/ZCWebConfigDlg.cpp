/*
 * Shows the settings of the web browser on three tabs and writes them back when the user accepts.
 * The constructor builds the pages, which create the input widgets, and then fills these from the
 * settings, with the engine's values or fixed defaults where nothing is stored. Accepting stores
 * every field and then has the engine, the network manager and the cookie jar read the settings
 * again, so changes take effect without a restart. Cancelling leaves the settings as they were.
 */
#include "devgui/web/motor/ZCWebConfigDlg.h"

#include "basegui/editors/ZCEditBrowserFont.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "core/values/ZCNetworkAccessManager.h"
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCCookieDlg.h"
#include "devgui/web/motor/ZCNetworkCookieJar.h"
#include "devgui/web/motor/ZCWebViewMotor.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGridLayout>
#include <QGroupBox>
#include <QLabel>
#include <QMetaEnum>
#include <QPushButton>
#include <QTabWidget>
#include <QVBoxLayout>
#include <QWebSettings>

namespace {

struct AtributoDePagina
{
    const char* texto;
    QLatin1String clave;
    QWebSettings::WebAttribute atributo;
};

// Row i belongs to the check box m_atributos[i]. The loops run to m_atributos.size(), so a new row
// also needs a larger m_atributos, and the table may not have fewer rows than that. The texts are
// only marked for translation here; tr() looks them up when the boxes are made.
const AtributoDePagina atributosDePagina[] = {
    {QT_TRANSLATE_NOOP("ZCWebConfigDlg", "Javascript permitido"), ClaveWeb::javascript,
     QWebSettings::JavascriptEnabled},
    {QT_TRANSLATE_NOOP("ZCWebConfigDlg", "Java permitido"), ClaveWeb::java, QWebSettings::JavaEnabled},
    {QT_TRANSLATE_NOOP("ZCWebConfigDlg", "Plugins permitidos"), ClaveWeb::plugins, QWebSettings::PluginsEnabled},
    {QT_TRANSLATE_NOOP("ZCWebConfigDlg", "Javascript puede abrir ventanas"), ClaveWeb::javascriptVentanas,
     QWebSettings::JavascriptCanOpenWindows},
    {QT_TRANSLATE_NOOP("ZCWebConfigDlg", "Javascript puede acceder al portapapeles"), ClaveWeb::javascriptPortapapeles,
     QWebSettings::JavascriptCanAccessClipboard},
};

// The manager has to carry a ZCNetworkCookieJar: the cast gives null for a jar of another class,
// and the callers here use the result directly.
ZCNetworkCookieJar* GetTarroDeCookies()
{
    return qobject_cast<ZCNetworkCookieJar*>(ZCWebViewMotor::GetNetworkAccessManager()->cookieJar());
}

} // namespace

ZCWebConfigDlg::ZCWebConfigDlg(const QUrl& url, QWidget* parent) : QDialog(parent), m_url(url)
{
    setWindowTitle(tr("Configuración del navegador web"));
    setWindowIcon(QIcon(GetGestorRecursos()->GetPathResource(QStringLiteral("tc_visorhtml"), 0)));
    auto* paginas = new QTabWidget(this);
    paginas->addTab(PaginaGeneral(), tr("General"));
    paginas->addTab(PaginaApariencia(), tr("Apariencia"));
    paginas->addTab(PaginaPrivacidad(), tr("Privacidad"));
    auto* aceptar = new QPushButton(tr("Aceptar"), this);
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &ZCWebConfigDlg::accept);
    auto* cancelar = new QPushButton(tr("Cancelar"), this);
    connect(cancelar, &QPushButton::clicked, this, &QDialog::reject);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(paginas);
    auto* fila = new QHBoxLayout;
    fila->addStretch();
    fila->addWidget(aceptar);
    fila->addWidget(cancelar);
    columna->addLayout(fila);
    // Comes last, because it writes into widgets that the three page methods have created.
    LoadInfoFromSettings();
}

// Pages

QWidget* ZCWebConfigDlg::PaginaGeneral()
{
    auto* pagina = new QWidget(this);
    auto* columna = new QVBoxLayout(pagina);
    m_inicio = new QLineEdit(pagina);
    auto* actual = new QPushButton(tr("Usar página actual"), pagina);
    connect(actual, &QPushButton::clicked, this, &ZCWebConfigDlg::onSetHomeUrlCurrent);
    // Made without a parent; adding it to the column below hands it over to the page, which then
    // deletes it.
    m_carpeta = new ZFilePathEditBrowser(nullptr, false, true);
    // Shown while the field is empty. It is not part of the text, so SaveInfo stores an empty
    // folder and not this word.
    m_carpeta->lineEdit()->setPlaceholderText(tr("Escritorio"));
    columna->addWidget(new QLabel(tr("Página de inicio"), pagina));
    columna->addWidget(m_inicio);
    columna->addWidget(actual);
    columna->addSpacing(8);
    columna->addWidget(new QLabel(tr("Carpeta para descargas"), pagina));
    columna->addWidget(m_carpeta);
    // Takes up the spare height, so that the fields stay together at the top of the page.
    columna->addStretch(100);
    return pagina;
}

QWidget* ZCWebConfigDlg::PaginaApariencia()
{
    auto* pagina = new QWidget(this);
    auto* columna = new QVBoxLayout(pagina);
    m_fuenteNormal = new ZCEditBrowserFont(pagina);
    m_fuenteFija = new ZCEditBrowserFont(pagina);
    columna->addWidget(new QLabel(tr("Fuente estandar"), pagina));
    columna->addWidget(m_fuenteNormal);
    columna->addWidget(new QLabel(tr("Fuente ancho-fijo"), pagina));
    columna->addWidget(m_fuenteFija);
    columna->addStretch(100);
    return pagina;
}

QWidget* ZCWebConfigDlg::PaginaPrivacidad()
{
    auto* pagina = new QWidget(this);
    auto* columna = new QVBoxLayout(pagina);
    auto* atributos = new QGroupBox(tr("Atributos"), pagina);
    auto* columnaAtributos = new QVBoxLayout(atributos);
    for (std::size_t i = 0; i < m_atributos.size(); ++i) {
        m_atributos[i] = new QCheckBox(tr(atributosDePagina[i].texto), atributos);
        columnaAtributos->addWidget(m_atributos[i]);
    }
    auto* cookies = new QGroupBox(tr("Cookies"), pagina);
    auto* tabla = new QGridLayout(cookies);
    m_aceptar = new QComboBox(cookies);
    // The position of an entry is the value of its enumerator, here and in the list below.
    // LoadInfoFromSettings and SaveInfo convert between the two without a table, so the entries
    // may not be sorted or filtered.
    m_aceptar->addItems(ZCNetworkCookieJar::getDescripcionesAcceptPolicy());
    m_guardar = new QComboBox(cookies);
    m_guardar->addItems(ZCNetworkCookieJar::getDescripcionesKeepPolicy());
    auto* excepciones = new QPushButton(tr("Excepciones..."), cookies);
    connect(excepciones, &QPushButton::clicked, this, &ZCWebConfigDlg::onExceptions);
    auto* lista = new QPushButton(tr("Cookies..."), cookies);
    connect(lista, &QPushButton::clicked, this, &ZCWebConfigDlg::onCookies);
    tabla->addWidget(new QLabel(tr("Acepta cookies:"), cookies), 0, 0);
    tabla->addWidget(m_aceptar, 0, 1);
    tabla->addWidget(excepciones, 0, 2);
    tabla->addWidget(new QLabel(tr("Guardar hasta:"), cookies), 1, 0);
    tabla->addWidget(m_guardar, 1, 1);
    tabla->addWidget(lista, 1, 2);
    columna->addWidget(atributos);
    columna->addWidget(cookies);
    columna->addStretch(100);
    return pagina;
}

// Settings

void ZCWebConfigDlg::LoadInfoFromSettings()
{
    const QSettings ajustes = AjustesWeb();
    const QWebSettings* motor = QWebSettings::globalSettings();
    // Gives the stored font, or one built from the family and size that the engine uses now. A
    // setting that is missing gives an invalid QVariant, which cannot be converted to a QFont, and
    // so leads to the second case.
    const auto fuente = [&](QLatin1String clave, QWebSettings::FontFamily familia, QWebSettings::FontSize tamano) {
        const QFont deMotor(motor->fontFamily(familia), motor->fontSize(tamano));
        const QVariant guardada = ajustes.value(clave);
        return guardada.canConvert<QFont>() ? guardada.value<QFont>() : deMotor;
    };
    m_inicio->setText(ajustes.value(ClaveWeb::inicio, paginaDeInicioPorDefecto).toString());
    m_fuenteNormal->setFont(fuente(ClaveWeb::fuenteNormal, QWebSettings::StandardFont, QWebSettings::DefaultFontSize));
    m_fuenteFija->setFont(fuente(ClaveWeb::fuenteFija, QWebSettings::FixedFont, QWebSettings::DefaultFixedFontSize));
    // An attribute that has not been stored yet shows what the engine does at present.
    for (std::size_t i = 0; i < m_atributos.size(); ++i)
        m_atributos[i]->setChecked(
            ajustes.value(atributosDePagina[i].clave, motor->testAttribute(atributosDePagina[i].atributo)).toBool());
    m_carpeta->setText(ajustes.value(ClaveWeb::carpetaDescargas).toString());
    // The text just filled in does not count as an edit by the user.
    m_carpeta->lineEdit()->setModified(false);
    // Turns the stored name into a position: "AcceptNever" has the value 1 and selects the second
    // entry, "Nunca". If the name is missing or unknown, the default is taken; it has to be the
    // one that ZCNetworkCookieJar::loadSettings uses, or the dialog would show a policy other than
    // the one in force, and store it on accepting.
    const auto elige = [&](QComboBox* lista, QLatin1String clave, const QMetaEnum& politicas, int defecto) {
        bool hay = false;
        const int politica = politicas.keyToValue(ajustes.value(clave).toByteArray().constData(), &hay);
        lista->setCurrentIndex(hay ? politica : defecto);
    };
    elige(m_aceptar, ClaveWeb::aceptarCookies, QMetaEnum::fromType<ZCNetworkCookieJar::AcceptPolicy>(),
          ZCNetworkCookieJar::AcceptOnlyFromSitesNavigatedTo);
    elige(m_guardar, ClaveWeb::guardarCookies, QMetaEnum::fromType<ZCNetworkCookieJar::KeepPolicy>(),
          ZCNetworkCookieJar::KeepUntilExpire);
}

void ZCWebConfigDlg::SaveInfo()
{
    QSettings ajustes = AjustesWeb();
    const QString inicio = m_inicio->text().trimmed();
    // A field with nothing but spaces counts as empty and brings back the default page. Other
    // input goes through GeneraUrlOk, so what is stored is the text of a URL and not what was
    // typed.
    ajustes.setValue(ClaveWeb::inicio,
                     inicio.isEmpty() ? QString(paginaDeInicioPorDefecto) : ZCWebView::GeneraUrlOk(inicio).toString());
    ajustes.setValue(ClaveWeb::fuenteNormal, m_fuenteNormal->currentFont());
    ajustes.setValue(ClaveWeb::fuenteFija, m_fuenteFija->currentFont());
    // Stores every box, touched or not. From then on the settings decide, and the engine's own
    // values no longer serve as defaults in LoadInfoFromSettings.
    for (std::size_t i = 0; i < m_atributos.size(); ++i)
        ajustes.setValue(atributosDePagina[i].clave, m_atributos[i]->isChecked());
    ajustes.setValue(ClaveWeb::carpetaDescargas, m_carpeta->text());
    // The reverse of the loading: position 2 is stored as "AcceptOnlyFromSitesNavigatedTo". The
    // names are what the cookie jar expects to find under these keys.
    ajustes.setValue(ClaveWeb::aceptarCookies,
                     QString::fromLatin1(QMetaEnum::fromType<ZCNetworkCookieJar::AcceptPolicy>().valueToKey(
                         m_aceptar->currentIndex())));
    ajustes.setValue(ClaveWeb::guardarCookies,
                     QString::fromLatin1(
                         QMetaEnum::fromType<ZCNetworkCookieJar::KeepPolicy>().valueToKey(m_guardar->currentIndex())));
    // From here on the others read the settings again, so this must follow the last setValue. They
    // see the new values although `ajustes` is still open, since QSettings objects of one process
    // share their changes for the same store.
    ZCWebViewMotor::LoadGlobalSettings();
    // A manager of another class is passed over, as it has no loadSettings to call.
    if (auto* red = qobject_cast<ZCNetworkAccessManager*>(ZCWebViewMotor::GetNetworkAccessManager()))
        red->loadSettings();
    // Needed also because the jar writes its own two policies whenever it saves: with the old ones
    // still in memory, its next save() would undo the choice made here. If the new policy is
    // KeepUntilExit, the jar drops its cookies during this call.
    GetTarroDeCookies()->loadSettings();
}

void ZCWebConfigDlg::accept()
{
    SaveInfo();
    QDialog::accept();
}

// Fills in the field only; it is stored on accepting. The password is left out, so that it ends up
// neither on the screen nor in the settings.
void ZCWebConfigDlg::onSetHomeUrlCurrent() { m_inicio->setText(m_url.toString(QUrl::RemovePassword)); }
// This dialog and the next work with the jar itself, which does not yet know a policy chosen in
// the lists above until the user accepts. Each is a temporary that lives until exec() returns.
void ZCWebConfigDlg::onExceptions() { ZCCookieExceptionsDlg(GetTarroDeCookies(), this).exec(); }
void ZCWebConfigDlg::onCookies() { ZCCookieDlg(GetTarroDeCookies(), this).exec(); }

#include "moc_ZCWebConfigDlg.cpp"

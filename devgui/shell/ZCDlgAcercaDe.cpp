/*
 * Builds the about box in two stages. The constructor lays out header, text, notices and buttons;
 * the page itself is composed only in exec, from the system data and the extra text gathered until
 * then. Callers therefore add their texts, among them the description of a TLS link, before they
 * open the box. The page is rich text, so strings taken from certificates and TLS errors are
 * escaped on their way in.
 */
#include "devgui/shell/ZCDlgAcercaDe.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCHeaderBox.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/script/ZSysInfo.h"
#include "core/values/MemInfo.h"
#include "devgui/shell/ZCDlgCreditos.h"

#include <QLabel>
#include <QLocale>
#include <QPushButton>
#include <QTextBrowser>
#include <QVBoxLayout>

namespace {

QString VersionConstruida()
{
    ZSysInfo sistema;
    sistema.InitBasica();
    return sistema.getZintraVersion();
}

/// The names of one side of a certificate, as they may stand in rich text.
template<typename Datos>
QString NombreCertificado(Datos datos)
{
    // An attribute can occur several times in a certificate: two units A and B are shown as A, B.
    // Escaping comes after joining and covers all of them.
    const auto valor = [&](QSslCertificate::SubjectInfo atributo) {
        return QStringList(datos(atributo)).join(QLatin1String(", ")).toHtmlEscaped();
    };
    // Passing all values to one arg call replaces the markers in a single pass, so a percent sign
    // and digit within a name are not taken for a marker.
    return QStringLiteral("/C=%1/ST=%2/L=%3/O=%4/OU=%5/CN=%6/emailAddress=%7")
        .arg(valor(QSslCertificate::CountryName), valor(QSslCertificate::StateOrProvinceName),
             valor(QSslCertificate::LocalityName), valor(QSslCertificate::Organization),
             valor(QSslCertificate::OrganizationalUnitName), valor(QSslCertificate::CommonName),
             valor(QSslCertificate::EmailAddress));
}

QString Huella(const QSslCertificate& certificado, QCryptographicHash::Algorithm algoritmo)
{
    return ZCSslInfo::fingerPrintify(certificado.digest(algoritmo));
}

} // namespace

ZCDlgAcercaDe::ZCDlgAcercaDe(const QString& programa, QWidget* parent)
    : QDialog(parent), m_texto(new QTextBrowser), m_programa(programa)
{
    const QString titulo = tr("Acerca de Zintra %1").arg(programa);
    setWindowTitle(titulo);
    // Without an application object the highlight colour of the palette stands in for the header
    // colour.
    const QColor color = GetApplication() ? GetApplication()->GetColorApp(ZCApplication::ColorCabecera)
                                          : palette().color(QPalette::Highlight);
    auto* cabecera = new ZCHeaderBox(Qt::white, color, titulo, 2.2, VersionConstruida(), true, this);

    auto* copyright = new QLabel(GetCopyrightString());
    copyright->setOpenExternalLinks(true);
    copyright->setWordWrap(true);
    auto* aceptar = new QPushButton(tr("Aceptar"));
    // One width serves both buttons, taken from the first: a hint of 80 gives 120.
    const int ancho = int(aceptar->sizeHint().width() * 1.5);
    aceptar->setFixedWidth(ancho);
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &ZCDlgAcercaDe::close);
    auto* creditos = new QPushButton(tr("Créditos"));
    creditos->setFixedWidth(ancho);
    connect(creditos, &QPushButton::clicked, this, &ZCDlgAcercaDe::onCreditos);
    auto* botones = new QHBoxLayout;
    botones->setAlignment(Qt::AlignLeft);
    botones->addWidget(aceptar);
    botones->addWidget(creditos);

    auto* centro = new QVBoxLayout;
    centro->setContentsMargins(30, 20, 30, 20);
    centro->setSpacing(10);
    centro->addWidget(m_texto);
    centro->addWidget(copyright);
    // The label is made only for a text that is not empty, as a blank one would still take its
    // spacing in the column.
    if (!GetAdvertenciatString().isEmpty()) {
        auto* advertencia = new QLabel(GetAdvertenciatString());
        advertencia->setWordWrap(true);
        centro->addWidget(advertencia);
    }
    centro->addSpacing(10);
    centro->addLayout(botones);
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->addWidget(cabecera);
    todo->addLayout(centro);
    resize(sizeHint().width() * 3 / 2, sizeHint().height());
}

// Texts pile up in order and are not cleared by exec, so adding the same one twice shows it twice.
void ZCDlgAcercaDe::AddTexto(const QString& szTexto)
{
    m_textoAdicional += QLatin1Char(' ') + szTexto + QLatin1String("<br/>");
}

// Adds nothing when no TLS data or no configuration is held for the server. Otherwise it writes
// the cipher, then the errors if there were any, then each certificate of the chain, and hands all
// of it to AddTexto as one text.
void ZCDlgAcercaDe::AddTextoSslInfo(const QString& szServidor)
{
    const ZCSslInfo* info = GetGestorEnganchesClient()->GetSslInfo(szServidor);
    const QSslConfiguration* configuracion = info ? info->GetConfiguracion() : nullptr;
    if (!configuracion)
        return;
    const QSslCipher cifra = configuracion->sessionCipher();
    const QList<QSslCertificate> cadena = configuracion->peerCertificateChain();
    QString texto = tr("Encriptación: %1<br/>Protocolo: %2<br/>Bits soportados: %3<br/>Bits usados: %4<br/>")
                        .arg(cifra.name(), cifra.protocolString(), QString::number(cifra.supportedBits()),
                             QString::number(cifra.usedBits()));
    if (!info->GetErrores().isEmpty()) {
        // Qt puts the host's own certificate first in the chain, so that is the fingerprint
        // quoted. An empty chain has no first element and needs the text without it.
        texto += cadena.isEmpty() ? tr("La cadena de certificados del host puede no ser de plena confianza:")
                                  : tr("La cadena de certificados del host con la huella digital SHA1 %1 puede no ser "
                                       "de plena confianza:")
                                        .arg(Huella(cadena.first(), QCryptographicHash::Sha1));
        texto += QLatin1String("<ul>");
        // An error text can repeat names from the certificate, hence the escaping.
        for (const QSslError& error : info->GetErrores())
            texto += QLatin1String("<li>") + error.errorString().toHtmlEscaped() + QLatin1String("</li>");
        texto += QLatin1String("</ul>");
    }
    texto += tr("Parámetros TLS/SSL:<br/>");
    for (const QSslCertificate& certificado : cadena) {
        texto += tr("Huella digital (SHA1): %1<br/>").arg(Huella(certificado, QCryptographicHash::Sha1));
        texto += tr("Fecha de vigencia: %1<br/>").arg(certificado.effectiveDate().toString(Qt::TextDate));
        texto += tr("Fecha de caducidad: %1<br/>").arg(certificado.expiryDate().toString(Qt::TextDate));
        // issuerInfo and subjectInfo are overloaded, so a lambda picks the right form and lets one
        // template serve both sides.
        texto += tr("Emisor: %1<br/>").arg(NombreCertificado([&](auto a) { return certificado.issuerInfo(a); }));
        texto += tr("Sujeto: %1<br/>").arg(NombreCertificado([&](auto a) { return certificado.subjectInfo(a); }));
        texto += tr("Huella digital (MD5): %1<br/>").arg(Huella(certificado, QCryptographicHash::Md5));
        texto += tr("Huella digital (SHA256): %1<br/>").arg(Huella(certificado, QCryptographicHash::Sha256));
        texto += tr("Version: %1<br/>").arg(QString::fromLatin1(certificado.version()).toHtmlEscaped());
    }
    // arg fills the lowest marker present whatever its number, so the lone 7 works as a 1 would.
    AddTexto(tr("Certificado TLS/SSL:<br/><b>%7</b>").arg(texto));
}

// Composes the page anew at each call, so the memory figures belong to that moment. When the
// memory cannot be read, its two figures are shown as 0 and the structure is not looked at. The
// shift by 20 bits turns bytes into units of 1048576: 8589934592 becomes 8192. The additional text
// goes in last, in the same single pass as the other values, so percent signs within it stay as
// they are.
QString ZCDlgAcercaDe::GetSystemInfoString() const
{
    tagMEMINFO memoria;
    const bool hayMemoria = GetMemInfo(memoria);
    ZSysInfo sistema;
    sistema.Init();
    return tr("<body bgcolor=#EFEFEF><font color='#606060'> Información del sistema:<br> Versión de Zintra: "
              "<b>%1</b><br> "
              "Versión de Qt: <b>%2</b><br> Sistema operativo: <b>%3</b><br> Arquitectura Zintra: <b>%4 bits</b><br> "
              "Memoria total del sistema: <b>%5 Mb</b><br> Porcentaje memoria ocupada: <b>%6%</b><br>%7</font></body>")
        .arg(VersionConstruida(), sistema.getQtVersion(), sistema.getOsString(),
             QString::number(sistema.getPlatformBits()), QString::number(hayMemoria ? memoria.total >> 20 : 0),
             QString::number(hayMemoria ? CalculaPorcentajeMemoriaOcupada(memoria) : 0), m_textoAdicional);
}

QString ZCDlgAcercaDe::GetCopyrightString() const
{
    // The compiler pads a day below ten with a second blank, as in Jan  5 2024; simplified reduces
    // it to one so that the format fits. The C locale is needed because the month is in English
    // whatever language the user has. The year is thus that of compiling this source.
    const QDate construido =
        QLocale::c().toDate(QString::fromLatin1(__DATE__).simplified(), QStringLiteral("MMM d yyyy"));
    return tr("© %1 Zintra").arg(construido.toString(QStringLiteral("yyyy")));
}

QString ZCDlgAcercaDe::GetAdvertenciatString() const { return QLatin1String(""); }

// The page is set here and not in the constructor, so a box opened with show instead would have an
// empty text.
int ZCDlgAcercaDe::exec()
{
    m_texto->setHtml(GetSystemInfoString());
    return QDialog::exec();
}

// The temporary dialog lives until its exec returns, so nothing has to be deleted.
void ZCDlgAcercaDe::onCreditos() { ZCDlgCreditos(m_programa, this).exec(); }

// Only a press that no child has handled arrives here, so the buttons keep working as usual.
void ZCDlgAcercaDe::mousePressEvent(QMouseEvent*) { close(); }

#include "moc_ZCDlgAcercaDe.cpp"

/*
 * Carries one download from the network reply to its file and shows its progress. Starting ties
 * the reply's signals to the slots and settles the name; arriving bytes go to a part file, and the
 * end of the reply drains what is left and renames the part. The state decides which slots and
 * commands still act, so late or repeated signals do nothing. Asking for a name may let signals in
 * meanwhile, so bytes and the end wait until the answer is there. A retry throws the part away and
 * runs the same path with a new reply.
 */
#include "devgui/web/motor/ZCDownloadItemWidget.h"

#include "basegui/editors/PideFicheroNuevo.h"
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCWebViewMotor.h"

#include <QDesktopServices>
#include <QFileInfo>
#include <QHBoxLayout>
#include <QLabel>
#include <QProgressBar>
#include <QPushButton>
#include <QRegularExpression>
#include <QScopedValueRollback>
#include <QtMath>

#include <cstdio>

/// More than this of a reply waits in the system, not in memory.
constexpr qint64 BufferDeDescarga = 1 << 20;

ZCDownloadItemWidget::ZCDownloadItemWidget(QNetworkReply* reply, bool requestFileName, QWidget* parent)
    : QWidget(parent), m_pReply(reply), m_bAskFileName(requestFileName), m_pLabelIcon(new QLabel(this)),
      m_pLabelFileName(new QLabel(this)), m_pProgressBar(new QProgressBar(this)), m_pLabelInfo(new QLabel(this)),
      m_pButtonStop(new QPushButton(tr("Abortar"), this)), m_pButtonOpen(new QPushButton(tr("Abrir"), this)),
      m_pButtonRetry(new QPushButton(tr("Reintentar"), this))
{
    auto* fila = new QHBoxLayout(this);
    fila->addWidget(m_pLabelIcon);
    auto* textos = new QVBoxLayout;
    textos->addWidget(m_pLabelFileName);
    textos->addWidget(m_pProgressBar);
    textos->addWidget(m_pLabelInfo);
    fila->addLayout(textos, 1);
    auto* botones = new QVBoxLayout;
    for (QPushButton* boton : {m_pButtonRetry, m_pButtonStop, m_pButtonOpen}) {
        // In a dialog the Enter key would otherwise press one of them.
        boton->setAutoDefault(false);
        botones->addWidget(boton);
    }
    fila->addLayout(botones);
    for (QLabel* texto : {m_pLabelFileName, m_pLabelInfo})
        texto->setTextFormat(Qt::PlainText); // names and errors come from elsewhere
    m_pProgressBar->setMaximum(0);
    connect(m_pButtonStop, &QPushButton::clicked, this, &ZCDownloadItemWidget::stop);
    connect(m_pButtonOpen, &QPushButton::clicked, this, &ZCDownloadItemWidget::open);
    connect(m_pButtonRetry, &QPushButton::clicked, this, &ZCDownloadItemWidget::tryAgain);
    // Without a reply init() returns at once, and the row stays like this: stopped, with the
    // button to retry.
    PonEstado(Parada);
    init();
}

ZCDownloadItemWidget::~ZCDownloadItemWidget() { QuitaParte(); }

/// Its own, and no other.
void ZCDownloadItemWidget::QuitaParte()
{
    // Only a part that this object has created itself may go; one of the same name may belong to
    // another download.
    if (m_mia)
        m_parte.remove();
    m_mia = false;
}

void ZCDownloadItemWidget::SetIcono(const QPixmap& icono) { m_pLabelIcon->setPixmap(icono); }
QString ZCDownloadItemWidget::GetInfo() const { return m_pLabelInfo->text(); }

// A finished download shows neither Stop nor Retry; the button to open stays in every state.
void ZCDownloadItemWidget::PonEstado(EEstado estado)
{
    m_estado = estado;
    m_pProgressBar->setVisible(estado == Bajando);
    m_pButtonStop->setVisible(estado == Bajando);
    m_pButtonStop->setEnabled(estado == Bajando);
    m_pButtonRetry->setVisible(estado == Parada);
    m_pButtonRetry->setEnabled(estado == Parada);
}

void ZCDownloadItemWidget::Restaura(const QUrl& url, const QString& fichero, bool terminada)
{
    m_urlSource = url;
    PonFichero(fichero);
    PonEstado(terminada ? Terminada : Parada);
    // The text would be the size of the file, which only makes sense while the file is still
    // there.
    if (terminada && QFile::exists(fichero))
        updateInfoLabel();
}

// The reply

void ZCDownloadItemWidget::init()
{
    if (!m_pReply)
        return;
    m_urlSource = m_pReply->url();
    m_pReply->setParent(this); // it may have come with a page
    m_pReply->setReadBufferSize(BufferDeDescarga);
    connect(m_pReply, &QNetworkReply::readyRead, this, &ZCDownloadItemWidget::downloadReadyRead);
    connect(m_pReply, &QNetworkReply::errorOccurred, this, &ZCDownloadItemWidget::error);
    connect(m_pReply, &QNetworkReply::downloadProgress, this, &ZCDownloadItemWidget::downloadProgress);
    connect(m_pReply, &QNetworkReply::finished, this, &ZCDownloadItemWidget::finished);
    // What a former attempt has left is cleared, since tryAgain() comes through here too.
    m_pLabelInfo->clear();
    m_motivo.clear();
    m_nBytesReceived = m_total = 0;
    m_pProgressBar->setRange(0, 0);
    m_timeStart.start();
    // Must precede the question for the name and the calls below: the slots for bytes and for the
    // end ignore a download that is not in this state.
    PonEstado(Bajando);
    if (!getFileName())
        return;
    // The reply may have failed, received bytes or ended before its signals were connected, so
    // each of the three is looked up by hand. A second call of finished() does no harm, as the
    // state has changed by then.
    if (m_pReply && m_pReply->error() != QNetworkReply::NoError)
        error(m_pReply->error());
    if (m_pReply && m_pReply->bytesAvailable() > 0) // before them the server has not named the file
        downloadReadyRead();
    if (m_acabada || (m_pReply && m_pReply->isFinished()))
        finished();
}

/// What the server calls the file, as far as that is a name and no way to another folder; empty when it does not say.
static QString NombreDelServidor(const QNetworkReply& respuesta)
{
    constexpr int masLargo = 120; // or no folder takes it; the end of a name tells more than its beginning
    const QString cabecera = QString::fromLatin1(respuesta.rawHeader("Content-Disposition"));
    // Gives the first captured group as raw bytes, because their encoding is only found out below.
    const auto busca = [&cabecera](const char* patron) {
        const QRegularExpression parametro(QLatin1String(patron), QRegularExpression::CaseInsensitiveOption);
        return parametro.match(cabecera).captured(1).toLatin1();
    };
    // The extended form goes first: filename*=UTF-8''a%20b.txt gives "a b.txt".
    QByteArray bytes = QByteArray::fromPercentEncoding(busca(R"-((?:^|;)\s*filename\*\s*=[^';]*'[^';]*'([^;\s]*))-"));
    // The group (?|...) numbers its branches alike, so a quoted and a bare name both arrive as
    // capture 1. Escaped quotes lose their backslash.
    if (bytes.isEmpty())
        bytes = busca(R"-((?:^|;)\s*filename\s*=\s*(?|"((?:\\.|[^"\\])*)"|([^;]*)))-").replace("\\\"", "\"");
    QString nombre = QString::fromUtf8(bytes);
    // Bytes that are not UTF-8 leave replacement characters behind; then they are read as Latin-1.
    if (nombre.contains(QChar::ReplacementCharacter))
        nombre = QString::fromLatin1(bytes);
    nombre.remove(QRegularExpression(QStringLiteral("\\p{C}")));
    // Backslashes count as separators too, and only the last piece is kept: "..\dir\a.txt" becomes
    // "a.txt". Cutting from the left saves the suffix.
    nombre = nombre.replace(QLatin1Char('\\'), QLatin1Char('/')).section(QLatin1Char('/'), -1).right(masLargo);
    // Without leading dots the file is not hidden, and ".." becomes empty, so that the caller
    // falls back on the address.
    return nombre.remove(QRegularExpression(QStringLiteral("^[.\\s]+"))).trimmed();
}

QString ZCDownloadItemWidget::saveFileName() const
{
    const QString suyo = m_pReply ? NombreDelServidor(*m_pReply) : QString();
    const QFileInfo info(suyo.isEmpty() ? m_urlSource.path(QUrl::FullyDecoded) : suyo);
    // Only the last suffix is split off, so the number goes before it: "a.tar.gz" becomes
    // "a.tar-1.gz" when the name is taken.
    QString base = info.completeBaseName();
    if (base.isEmpty())
        base = QStringLiteral("unnamed_download");
    const QString carpeta = GetCarpetaDescargas();
    const QString principio = carpeta.isEmpty() ? QString() : carpeta + QLatin1Char('/');
    const QString tipo = info.suffix().isEmpty() && !suyo.isEmpty() ? QString() : QLatin1Char('.') + info.suffix();
    QString nombre = principio + base + tipo;
    // A name whose part exists counts as taken, since a download may be on its way there.
    for (int i = 1; QFile::exists(nombre) || QFile::exists(nombre + QLatin1String(".part")); ++i)
        nombre = QStringLiteral("%1%2-%3%4").arg(principio, base, QString::number(i), tipo);
    return nombre;
}

bool ZCDownloadItemWidget::getFileName()
{
    m_fichero = saveFileName();
    m_reemplaza = false;
    m_acabada = false;
    if (m_bAskFileName) {
        // While this is set, downloadReadyRead() leaves the bytes in the reply and finished() only
        // makes a note; init() catches up on both. It is reset however the block is left.
        const QScopedValueRollback<bool> preguntando(m_preguntando, true);
        const QString elegido =
            PideFicheroNuevo(this, tr("Guardar fichero"), m_fichero, QString(), QFileInfo(m_fichero).suffix());
        if (elegido.isEmpty()) {
            m_pLabelFileName->setText(tr("Descarga cancelada: %1").arg(QFileInfo(m_fichero).fileName()));
            m_fichero.clear();
            if (m_pReply) {
                // Disconnected first, because abort() emits signals that would run error() and
                // finished() for a download the user has given up.
                m_pReply->disconnect(this);
                m_pReply->abort();
            }
            PonEstado(Parada);
            emit statusChanged();
            return false;
        }
        m_fichero = elegido;
        // Remembered for the end: only then may the renaming overwrite a file.
        m_reemplaza = QFile::exists(elegido);
    }
    PonFichero(m_fichero);
    return true;
}

// Writing

bool ZCDownloadItemWidget::AbreParte()
{
    // Later blocks go on in the same file; the name is settled with the first one.
    if (m_parte.isOpen())
        return true;
    // Another download may have taken the name meanwhile, or the server has given one.
    if (!m_bAskFileName)
        PonFichero(saveFileName());
    // What the user has chosen stays, also where another one is on its way to that name.
    QString parte = m_fichero + QLatin1String(".part");
    // If "a.zip.part" exists, "a.zip-1.part" is tried next.
    for (int i = 1; QFile::exists(parte); ++i)
        parte = QStringLiteral("%1-%2.part").arg(m_fichero, QString::number(i));
    m_parte.setFileName(parte);
    // NewOnly fails if the file has appeared since the test above, so two downloads never write
    // into one part.
    m_mia = m_parte.open(QIODevice::WriteOnly | QIODevice::NewOnly);
    return m_mia;
}

void ZCDownloadItemWidget::PonFichero(const QString& fichero)
{
    m_fichero = fichero;
    m_pLabelFileName->setText(QFileInfo(fichero).fileName());
}

void ZCDownloadItemWidget::downloadReadyRead()
{
    if (m_preguntando || m_estado != Bajando || !m_pReply)
        return;
    // With the first bytes the name may have changed to the one from the server, so listeners are
    // told once the part is open.
    const bool nueva = !m_parte.isOpen();
    if (!AbreParte()) {
        Falla(tr("Error al abrir fichero destino: %1").arg(m_parte.errorString()));
        return;
    }
    while (m_pReply && m_pReply->bytesAvailable() > 0) {
        const QByteArray bytes = m_pReply->read(BufferDeDescarga);
        if (bytes.isEmpty())
            break;
        // A short write, as on a full disk, ends the download; going on would leave a gap in the
        // file.
        if (m_parte.write(bytes) != bytes.size()) {
            Falla(tr("Error salvando: %1").arg(m_parte.errorString()));
            return;
        }
    }
    if (nueva)
        emit statusChanged();
}

void ZCDownloadItemWidget::Falla(const QString& motivo)
{
    // Set before stopping: the abort brings an error of its own, and error() keeps a reason that
    // is already there.
    m_motivo = motivo;
    stop();
}

/// What was to be replaced goes in the same step as the new one comes.
bool ZCDownloadItemWidget::PonEnSuSitio(QString& motivo)
{
    // Buffered bytes may fail only now, and that must show before the part takes the final name.
    // The text is fetched before close(), which may reset it.
    const bool bien = m_parte.flush() && m_parte.error() == QFileDevice::NoError;
    motivo = m_parte.errorString();
    m_parte.close();
    if (!bien || m_parte.error() != QFileDevice::NoError)
        return false;
    // A file that has come under its name stays.
    if (!m_bAskFileName && QFile::exists(m_fichero))
        PonFichero(saveFileName());
    const QByteArray desde = QFile::encodeName(m_parte.fileName()), hasta = QFile::encodeName(m_fichero);
    // QFile::rename() refuses a target that exists, so std::rename() is used where the user has
    // chosen to replace one.
    const bool puesta =
        m_reemplaza ? std::rename(desde.constData(), hasta.constData()) == 0 : m_parte.rename(m_fichero);
    // From here on the file is the user's. QFile::rename() also moves m_parte to the new name, so
    // with the mark still set QuitaParte() would delete the finished download.
    if (puesta)
        m_mia = false;
    else
        motivo = m_reemplaza ? qt_error_string() : m_parte.errorString();
    return puesta;
}

void ZCDownloadItemWidget::finished()
{
    if (m_preguntando) {
        m_acabada = true;
        return;
    }
    if (m_estado != Bajando)
        return;
    // Bytes may still be waiting in the reply. Writing them can fail and stop the download, hence
    // the second look at the state.
    downloadReadyRead();
    if (m_estado != Bajando)
        return;
    QString motivo;
    // An empty reply has never opened a part; AbreParte() makes one here, so that an empty file
    // results.
    const bool entera = m_pReply && m_pReply->error() == QNetworkReply::NoError && AbreParte();
    if (entera && PonEnSuSitio(motivo)) {
        PonEstado(Terminada);
    } else {
        if (entera)
            m_motivo = tr("Error salvando: %1").arg(motivo);
        m_parte.close();
        PonEstado(Parada);
    }
    updateInfoLabel();
    emit statusChanged();
}

// What people see

QString ZCDownloadItemWidget::dataString(qint64 size)
{
    const char* unidad = "bytes";
    // Whole units, rounded down: 1536 gives "1 kB", and 1048575 still "1023 kB".
    if (size >= 1024 * 1024) {
        size /= 1024 * 1024;
        unidad = "MB";
    } else if (size >= 1024) {
        size /= 1024;
        unidad = "kB";
    }
    return QStringLiteral("%1 %2").arg(QString::number(size), QLatin1String(unidad));
}

void ZCDownloadItemWidget::downloadProgress(qint64 bytesReceived, qint64 bytesTotal)
{
    constexpr int Partes = 1000; // a progress bar counts no further than 2 GiB
    m_nBytesReceived = bytesReceived;
    // An unknown total comes as -1 and becomes 0, which turns the bar into a busy sign. Otherwise
    // 300 of 1200 bytes stand at 250 of 1000.
    m_total = qMax<qint64>(0, bytesTotal);
    m_pProgressBar->setMaximum(m_total > 0 ? Partes : 0);
    m_pProgressBar->setValue(m_total > 0 ? int(double(bytesReceived) / double(m_total) * Partes) : 0);
    updateInfoLabel();
}

QString ZCDownloadItemWidget::TextoInfo() const
{
    if (!m_motivo.isEmpty())
        return m_motivo;
    if (m_estado == Terminada)
        return dataString(QFileInfo(m_fichero).size());
    const double segundos = double(m_timeStart.elapsed()) / 1000;
    // The average since the start, not the present speed: 2 MB of 8 after 4 seconds give 512 kB
    // per second and 12 seconds to go.
    const double porSegundo = segundos > 0 ? double(m_nBytesReceived) / segundos : 0;
    QString queda;
    if (m_total > 0 && porSegundo > 0) {
        double tiempo = double(m_total - m_nBytesReceived) / porSegundo;
        // Exactly 60 still counts as seconds; 150 becomes 2.5 and is shown as 2 minutes.
        const bool minutos = tiempo > 60;
        if (minutos)
            tiempo /= 60;
        queda = tr("- %4 %5 restante")
                    .arg(QString::number(qMax(1, qFloor(tiempo))), minutos ? tr("minutos") : tr("segundos"));
    }
    return tr("%1 of %2 (%3/seg) %4")
        .arg(dataString(m_nBytesReceived), m_total > 0 ? dataString(m_total) : QStringLiteral("?"),
             dataString(qint64(porSegundo)), queda);
}

void ZCDownloadItemWidget::updateInfoLabel()
{
    const QString texto = TextoInfo();
    m_pLabelInfo->setText(texto);
    m_pLabelInfo->setToolTip(texto.toHtmlEscaped()); // reasons may be longer than the row
}

void ZCDownloadItemWidget::error(QNetworkReply::NetworkError)
{
    // The first reason stays, so a failed write is not hidden by the cancelling that follows it.
    if (m_motivo.isEmpty() && m_pReply)
        m_motivo = tr("Network Error: %1").arg(m_pReply->errorString());
    updateInfoLabel();
}

// Commands

void ZCDownloadItemWidget::stop()
{
    if (m_estado != Bajando)
        return;
    if (m_pReply)
        m_pReply->abort(); // says that it was cancelled, and ends
    // Usually abort() has already led through finished(), which does all this. It remains to be
    // done when the reply is gone or had ended before.
    if (m_estado == Bajando) {
        m_parte.close();
        PonEstado(Parada);
        updateInfoLabel();
        emit statusChanged();
    }
}

void ZCDownloadItemWidget::tryAgain()
{
    if (m_estado != Parada)
        return;
    // Before a new name is sought, or the old part would make its own name count as taken. The
    // download starts again from the first byte.
    QuitaParte();
    if (m_pReply) {
        // Late signals of the old reply must not be taken for those of the new one.
        m_pReply->disconnect(this);
        m_pReply->deleteLater();
    }
    ZCWebViewMotor::OlvidaRespuestas();
    QNetworkRequest peticion(m_urlSource);
    peticion.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    m_pReply = ZCWebViewMotor::GetNetworkAccessManager()->get(peticion);
    init();
    emit statusChanged();
}

void ZCDownloadItemWidget::open()
{
    // Opens the folder that holds the file, not the file itself.
    QDesktopServices::openUrl(QUrl::fromLocalFile(QFileInfo(m_fichero).absolutePath()));
}

#include "moc_ZCDownloadItemWidget.cpp"

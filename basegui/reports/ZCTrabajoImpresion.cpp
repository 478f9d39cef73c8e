#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QDir>
#include <QFileInfo>
#include <QLibrary>
#include <QPaintEngine>
#include <QPrintEngine>
#include <QPrinter>
#include <QPrinterInfo>
#include <QProcess>
#include <QRegularExpression>
#include <QSaveFile>
#include <QStandardPaths>
#include <QTemporaryFile>
#include <QVariant>

/// What the print system says of the last job of this thread; empty when it has taken it.
static QString ErrorDeLaCola()
{
    QLibrary cups(QStringLiteral("cups"), 2);
    using Codigo = int (*)();
    using Texto = const char* (*)();
    const auto codigo = reinterpret_cast<Codigo>(cups.resolve("cupsLastError"));
    const auto texto = reinterpret_cast<Texto>(cups.resolve("cupsLastErrorString"));
    constexpr int primerFallo = 0x400;
    return codigo && texto && codigo() >= primerFallo ? QString::fromUtf8(texto()) : QString();
}

ZCTrabajoImpresion::ZCTrabajoImpresion(QPrinter& impresora, const QString& titulo)
    : m_impresora(impresora), m_titulo(titulo), m_fichero(impresora.outputFileName())
{
}

ZCTrabajoImpresion::~ZCTrabajoImpresion()
{
    if (m_pintor.isActive())
        m_pintor.end();
    Suelta();
}

void ZCTrabajoImpresion::Propon(QPrinter& impresora, const QString& titulo)
{
    static const QRegularExpression noEnNombres(QStringLiteral("[/\\\\:*?\"<>|\\x00-\\x1f]+"));
    QString nombre = QString(titulo).replace(noEnNombres, QStringLiteral("-")).trimmed();
    if (nombre.isEmpty())
        nombre = tr("Documento");
    impresora.setDocName(nombre);
    if (QPrinterInfo::availablePrinterNames().isEmpty()) {
        const QDir documentos(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
        documentos.mkpath(QStringLiteral(".")); // the print dialog refuses a file in a folder that is not there yet
        impresora.setOutputFileName(documentos.filePath(nombre + QLatin1String(".pdf")));
    }
}

void ZCTrabajoImpresion::Suelta()
{
    if (m_temporal)
        m_impresora.setOutputFileName(m_fichero);
    m_temporal.reset();
}

QPainter* ZCTrabajoImpresion::Empieza()
{
    m_error.clear();
    m_impresora.setDocName(m_titulo);
    // A preview only records what is painted.
    m_preliminar = m_impresora.paintEngine() && m_impresora.paintEngine()->type() == QPaintEngine::Picture;
    if (!m_preliminar && !m_fichero.isEmpty()) {
        const QFileInfo destino(m_fichero);
        m_temporal = std::make_unique<QTemporaryFile>(destino.absolutePath() + QStringLiteral("/.XXXXXX.pdf"));
        if (destino.isDir() || !m_temporal->open()) {
            m_error = tr("No se puede escribir %1: %2")
                          .arg(QDir::toNativeSeparators(m_fichero),
                               destino.isDir() ? tr("es una carpeta") : m_temporal->errorString());
            m_temporal.reset();
            return nullptr;
        }
        m_impresora.setOutputFileName(m_temporal->fileName());
    }
    if (m_pintor.begin(&m_impresora))
        return &m_pintor;
    m_error =
        m_fichero.isEmpty()
            ? tr("La impresora %1 no admite el trabajo. %2").arg(m_impresora.printerName(), ErrorDeLaCola()).trimmed()
            : tr("No se puede escribir %1").arg(QDir::toNativeSeparators(m_fichero));
    Suelta();
    return nullptr;
}

bool ZCTrabajoImpresion::Termina()
{
    if (!m_pintor.isActive())
        return false;
    const bool pintado = m_pintor.end();
    if (m_preliminar)
        return pintado;
    if (m_temporal) {
        const bool guardado = GuardaFichero(m_temporal->fileName(), m_fichero, m_error);
        Suelta();
        return guardado;
    }
    const QString error = ErrorDeLaCola();
    if (pintado && error.isEmpty())
        return true;
    m_error = tr("La impresora %1 no ha admitido el trabajo. %2").arg(m_impresora.printerName(), error).trimmed();
    return false;
}

void ZCTrabajoImpresion::PonBandeja(QPrinter& impresora, int origen)
{
    // Qt tells the queue nothing of it. These are the options that its own dialog sends.
    static const char* const bandejas[] = {nullptr,         "Lower",    "Middle",    "Manual",      "Envelope",
                                           "EnvManual",     nullptr,    "Tractor",   "SmallFormat", "LargeFormat",
                                           "LargeCapacity", "Cassette", "FormSource"};
    if (origen < 0 || origen >= int(sizeof bandejas / sizeof *bandejas))
        return;
    impresora.setPaperSource(QPrinter::PaperSource(origen));
    if (!bandejas[origen] || !impresora.outputFileName().isEmpty())
        return;
    const auto opciones = QPrintEngine::PrintEnginePropertyKey(0xfe00);
    QStringList lista = impresora.printEngine()->property(opciones).toStringList();
    lista << QStringLiteral("InputSlot") << QString::fromLatin1(bandejas[origen]);
    impresora.printEngine()->setProperty(opciones, lista);
}

QString ZCTrabajoImpresion::SinSitio(const QString& fichero)
{
    return tr("No se ha podido escribir %1: no queda sitio en el disco, o se ha perdido")
        .arg(QDir::toNativeSeparators(fichero));
}

QString ZCTrabajoImpresion::GetCorte() const { return m_fichero.isEmpty() ? QString() : SinSitio(m_fichero); }

bool ZCTrabajoImpresion::GuardaFichero(const QString& pintado, const QString& destino, QString& error)
{
    const QString nombre = QDir::toNativeSeparators(destino);
    QFile pdf(pintado);
    if (!pdf.open(QIODevice::ReadOnly) || !pdf.seek(qMax<qint64>(0, pdf.size() - 16)) ||
        !pdf.readAll().contains("%%EOF")) {
        error = SinSitio(destino);
        return false;
    }
    if (destino.endsWith(QLatin1String(".ps"), Qt::CaseInsensitive)) {
        pdf.close();
        const QString programa = QStandardPaths::findExecutable(QStringLiteral("pdftops"));
        QTemporaryFile convertido(QFileInfo(pintado).absolutePath() + QStringLiteral("/.XXXXXX.ps"));
        if (programa.isEmpty() || !convertido.open() ||
            QProcess::execute(programa, {pintado, convertido.fileName()}) != 0) {
            error = programa.isEmpty()
                        ? tr("Para escribir %1 hace falta el programa pdftops. Elija un fichero .pdf").arg(nombre)
                        : tr("No se ha podido convertir a PostScript para escribir %1").arg(nombre);
            return false;
        }
        pdf.setFileName(convertido.fileName());
        if (!pdf.open(QIODevice::ReadOnly)) {
            error = tr("No se ha podido escribir %1: %2").arg(nombre, pdf.errorString());
            return false;
        }
    }
    QSaveFile fichero(destino);
    bool bien = pdf.seek(0) && fichero.open(QIODevice::WriteOnly);
    while (bien && !pdf.atEnd()) {
        const QByteArray trozo = pdf.read(1 << 20);
        bien = !trozo.isEmpty() && fichero.write(trozo) == trozo.size();
    }
    // QSaveFile alone does not notice that the last bytes have found no room.
    if (bien && fichero.flush() && fichero.commit())
        return true;
    error = tr("No se ha podido escribir %1: %2").arg(nombre, fichero.errorString());
    return false;
}

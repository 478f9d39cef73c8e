/*
 * Prepares a QPrinter, asks the user about it, and runs a job on it so that failures are noticed.
 * A job goes from Empieza through painting to Termina; if the object dies while the painter is
 * still active, the job is withdrawn. Output for a file is painted into a temporary PDF beside the
 * target, checked for completeness and only then copied into place, while output for a queue is
 * judged by the last error of the print library. The static methods work on the caller's printer
 * before that: name and proposed file first, then the page, then the dialog, then the page once
 * more. Options for the queue travel as one flat list of names and values inside the print engine.
 */
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "basegui/editors/PideFicheroNuevo.h"

#include <QApplication>
#include <QComboBox>
#include <QDir>
#include <QDoubleSpinBox>
#include <QElapsedTimer>
#include <QFileInfo>
#include <QLibrary>
#include <QLineEdit>
#include <QPaintEngine>
#include <QPointer>
#include <QPrintDialog>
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
    // Looked up at run time, so the program also starts where the library is not installed.
    // Without it the answer is empty, and only Qt's own result counts.
    QLibrary cups(QStringLiteral("cups"), 2);
    using Codigo = int (*)();
    using Texto = const char* (*)();
    const auto codigo = reinterpret_cast<Codigo>(cups.resolve("cupsLastError"));
    const auto texto = reinterpret_cast<Texto>(cups.resolve("cupsLastErrorString"));
    // Codes below this one are kinds of success, some with remarks, and count as taken.
    constexpr int primerFallo = 0x400;
    return codigo && texto && codigo() >= primerFallo ? QString::fromUtf8(texto()) : QString();
}

// Tries a connection of its own with a short limit, and when that fails points the print library
// at an address that fails at once. Later questions of Qt then return quickly with no printers.
void ZCTrabajoImpresion::BuscaServidor()
{
    constexpr int paciencia = 3000, pausa = 5000;
    // Runs only after a failure, and holds back the next attempt for five seconds. It belongs to
    // the thread because the server set in the print library does too.
    static thread_local QElapsedTimer falta;
    if (falta.isValid() && !falta.hasExpired(pausa))
        return;
    QLibrary cups(QStringLiteral("cups"), 2);
    const auto nombre = reinterpret_cast<const char* (*)()>(cups.resolve("cupsServer"));
    const auto puerto = reinterpret_cast<int (*)()>(cups.resolve("ippPort"));
    const auto pon = reinterpret_cast<void (*)(const char*)>(cups.resolve("cupsSetServer"));
    using Conecta = void* (*)(const char*, int, void*, int, int, int, int, int*);
    const auto conecta = reinterpret_cast<Conecta>(cups.resolve("httpConnect2"));
    const auto cierra = reinterpret_cast<void (*)(void*)>(cups.resolve("httpClose"));
    if (!nombre || !puerto || !pon || !conecta || !cierra)
        return;
    falta.invalidate();
    // Undoes the address set by an earlier failure; otherwise nombre() below would return that one
    // and the server could not be found again.
    pon(nullptr); // the one of this computer's configuration
    constexpr int cualquierFamilia = 0, sinCifrar = 0, espera = 1;
    if (void* conexion =
            conecta(nombre(), puerto(), nullptr, cualquierFamilia, sinCifrar, espera, paciencia, nullptr)) {
        // The connection was only a test. The timer stays invalid, so the next call tests again.
        cierra(conexion);
        return;
    }
    pon("/dev/null/cups"); // refuses at once
    // Started after the attempt, so that its up to three seconds are not taken from the pause.
    falta.start();
}

// The file name is read once, here: it decides between file and queue for the whole job, even
// while the printer carries the name of the temporary file.
ZCTrabajoImpresion::ZCTrabajoImpresion(QPrinter& impresora, const QString& titulo)
    : m_impresora(impresora), m_titulo(titulo), m_fichero(impresora.outputFileName())
{
}

// An active painter means that Termina has not been called. It has to end before Suelta deletes
// the temporary file into which it paints.
ZCTrabajoImpresion::~ZCTrabajoImpresion()
{
    if (m_pintor.isActive())
        Retira();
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

// Gives the printer the caller's file name back and deletes the temporary file. Without one it
// does nothing, so it may be called at any end of a job.
void ZCTrabajoImpresion::Suelta()
{
    if (m_temporal)
        m_impresora.setOutputFileName(m_fichero);
    m_temporal.reset();
}

bool ZCTrabajoImpresion::EsPreliminar(const QPrinter& impresora)
{
    // Qt's preview replaces the engine of the printer by one that records pictures.
    return impresora.paintEngine() && impresora.paintEngine()->type() == QPaintEngine::Picture;
}

QPainter* ZCTrabajoImpresion::Empieza()
{
    m_error.clear();
    m_impresora.setDocName(m_titulo);
    // Kept for the end of the job, where a preview has neither a file to move nor a queue to ask.
    m_preliminar = EsPreliminar(m_impresora);
    if (!m_preliminar && !m_fichero.isEmpty()) {
        const QFileInfo destino(m_fichero);
        // In the folder of the target, so a folder that cannot be written shows before anything is
        // painted. The ending .pdf makes Qt write PDF even where the target ends in .ps;
        // GuardaFichero converts it later.
        m_temporal = std::make_unique<QTemporaryFile>(destino.absolutePath() + QStringLiteral("/.XXXXXX.pdf"));
        if (destino.isDir() || !m_temporal->open()) {
            m_error = tr("No se puede escribir %1: %2")
                          .arg(QDir::toNativeSeparators(m_fichero),
                               destino.isDir() ? tr("es una carpeta") : m_temporal->errorString());
            m_temporal.reset();
            return nullptr;
        }
        // From here until Suelta the printer has the temporary name.
        m_impresora.setOutputFileName(m_temporal->fileName());
    }
    if (m_pintor.begin(&m_impresora))
        return &m_pintor;
    m_error =
        m_fichero.isEmpty()
            ? tr("La impresora %1 no admite el trabajo. %2").arg(m_impresora.printerName(), ErrorDeLaCola()).trimmed()
            : tr("No se puede escribir %1").arg(QDir::toNativeSeparators(m_fichero));
    // After a failed start the printer is as before, and Termina returns false because the painter
    // is not active.
    Suelta();
    return nullptr;
}

bool ZCTrabajoImpresion::Termina()
{
    if (!m_pintor.isActive())
        return false;
    // Only the end of painting completes the file or hands the job to the queue, so everything
    // below has to come after it.
    const bool pintado = m_pintor.end();
    if (m_preliminar)
        return pintado;
    if (m_temporal) {
        // Before Suelta, which deletes the file that is copied here. The reason for a failure goes
        // straight into m_error.
        const bool guardado = GuardaFichero(m_temporal->fileName(), m_fichero, m_error);
        Suelta();
        return guardado;
    }
    // Asked directly after the job, as the print library keeps only the error of its last request.
    const QString error = ErrorDeLaCola();
    if (pintado && error.isEmpty())
        return true;
    m_error = tr("La impresora %1 no ha admitido el trabajo. %2").arg(m_impresora.printerName(), error).trimmed();
    return false;
}

// Qt tells a queue only what its own dialog has chosen, as a list of names and values.
constexpr auto opcionesDeLaCola = QPrintEngine::PrintEnginePropertyKey(0xfe00);
// The name under which CUPS knows the choice of a tray.
static const QString opcionBandeja = QStringLiteral("InputSlot");

// Adds a pair at the end and leaves older pairs of the same name alone. The list must keep an even
// length, since readers step through it by two. With a file name set there is no queue, and
// nothing is added.
static void PonOpcion(QPrinter& impresora, const QString& nombre, const QString& valor)
{
    if (!impresora.outputFileName().isEmpty())
        return;
    QStringList lista = impresora.printEngine()->property(opcionesDeLaCola).toStringList();
    lista << nombre << valor;
    impresora.printEngine()->setProperty(opcionesDeLaCola, lista);
}

/// Qt hands to the queue whatever has been painted: as no copies, which the queue refuses.
void ZCTrabajoImpresion::Retira()
{
    QPrintEngine* motor = m_impresora.printEngine();
    // Remembered because the printer belongs to the caller, whose next job must not inherit the
    // zero copies.
    const QVariant copias = motor->property(QPrintEngine::PPK_CopyCount), opciones = motor->property(opcionesDeLaCola);
    // A preview or a file reaches no queue; there it is enough to end the painter.
    const bool aCola = !m_preliminar && m_fichero.isEmpty();
    if (aCola) {
        motor->setProperty(QPrintEngine::PPK_CopyCount, 1); // it would go before the option
        PonOpcion(m_impresora, QStringLiteral("copies"), QStringLiteral("0"));
    }
    m_pintor.end();
    if (aCola) {
        // Only after end(), which is when the engine reads them.
        motor->setProperty(QPrintEngine::PPK_CopyCount, copias);
        motor->setProperty(opcionesDeLaCola, opciones);
    }
}

void ZCTrabajoImpresion::PonBandeja(QPrinter& impresora, int origen, const QString& nombre)
{
    // The index is a QPrinter::PaperSource: 3 gives "Manual". Those without a name, 0 and 6, are
    // set in Qt alone and add no option.
    static const char* const bandejas[] = {nullptr,         "Lower",    "Middle",    "Manual",      "Envelope",
                                           "EnvManual",     nullptr,    "Tractor",   "SmallFormat", "LargeFormat",
                                           "LargeCapacity", "Cassette", "FormSource"};
    // The queue's own name for a tray is exact, so it goes before the number, which is then
    // ignored.
    if (!nombre.isEmpty()) {
        PonOpcion(impresora, opcionBandeja, nombre);
        return;
    }
    if (origen < 0 || origen >= int(sizeof bandejas / sizeof *bandejas))
        return;
    impresora.setPaperSource(QPrinter::PaperSource(origen));
    if (bandejas[origen])
        PonOpcion(impresora, opcionBandeja, QString::fromLatin1(bandejas[origen]));
}

QString ZCTrabajoImpresion::GetBandeja(const QPrinter& impresora)
{
    const QStringList lista = impresora.printEngine()->property(opcionesDeLaCola).toStringList();
    // From the end, so the tray added last counts. In a list of four the names are at 2 and 0; the
    // values at odd places are not taken for names.
    for (int i = lista.size() - 2; i >= 0; i -= 2)
        if (lista.at(i) == opcionBandeja)
            return lista.at(i + 1);
    return {};
}

// The order is also that of the list that GetElegido returns and PonElegido reads. A change here
// gives another meaning to lists taken before it.
static constexpr QPrintEngine::PrintEnginePropertyKey elegibles[] = {
    QPrintEngine::PPK_CopyCount, QPrintEngine::PPK_CollateCopies, QPrintEngine::PPK_Duplex, QPrintEngine::PPK_ColorMode,
    opcionesDeLaCola};

QVariantList ZCTrabajoImpresion::GetElegido(const QPrinter& impresora)
{
    QVariantList elegido;
    for (const auto clave : elegibles)
        elegido << impresora.printEngine()->property(clave);
    return elegido;
}

// Expects a list from GetElegido, with no more values than there are keys. The queue options are
// replaced as a whole, so a tray set before this call is lost unless the list contains it.
void ZCTrabajoImpresion::PonElegido(QPrinter& impresora, const QVariantList& elegido)
{
    for (int i = 0; i < elegido.size(); ++i)
        impresora.printEngine()->setProperty(elegibles[i], elegido.at(i));
}

// The page

PaginaPedida PaginaPedida::De(const QPageLayout& pagina)
{
    // The margins are converted to points, whatever unit the page uses.
    return {pagina.pageSize(), pagina.orientation(), pagina.margins(QPageLayout::Point)};
}

// What is already there stays, so in a.Completa(b).Completa(c) the earlier one wins. Margins are
// taken as a set of four, not side by side.
PaginaPedida& PaginaPedida::Completa(const PaginaPedida& otra)
{
    if (!papel.isValid())
        papel = otra.papel;
    if (!orientacion)
        orientacion = otra.orientacion;
    if (!margenes)
        margenes = otra.margenes;
    return *this;
}

bool ZCTrabajoImpresion::PonPagina(QPrinter& impresora, const PaginaPedida& pagina)
{
    // One thing after the other: Qt refuses a whole page for one margin, and begins with A4 on whatever printer.
    QPageSize papel = pagina.papel;
    // Only a real printer has a default paper. Output to a file keeps the paper already set.
    if (!papel.isValid() && impresora.outputFormat() == QPrinter::NativeFormat)
        papel = QPrinterInfo(impresora).defaultPageSize();
    if (papel.isValid())
        impresora.setPageSize(papel);
    if (pagina.orientacion)
        impresora.setPageOrientation(*pagina.orientacion);
    // Has to be read after paper and orientation are set, as the least margins depend on both. The
    // unit is changed on a copy, not on the printer.
    const auto minimos = [&impresora] {
        QPageLayout actual = impresora.pageLayout();
        actual.setUnits(QPageLayout::Point);
        return actual.minimumMargins();
    };
    // On a real printer no wish means the least margins it allows; a file keeps the ones it has.
    if (!pagina.margenes) {
        if (impresora.outputFormat() == QPrinter::NativeFormat)
            impresora.setPageMargins(minimos(), QPageLayout::Point);
        return true;
    }
    if (impresora.setPageMargins(*pagina.margenes, QPageLayout::Point))
        return true;
    // Each side gets the larger value: with a least margin of 12 points, a wish of 5 on the left
    // and 30 on top becomes 12 and 30.
    const QMarginsF m = minimos(), &p = *pagina.margenes;
    impresora.setPageMargins(
        {qMax(m.left(), p.left()), qMax(m.top(), p.top()), qMax(m.right(), p.right()), qMax(m.bottom(), p.bottom())},
        QPageLayout::Point);
    return false;
}

// When the margins are accepted, painting begins at the origin. Otherwise the origin moves to the
// edge of the paper, and the wanted margins come back in dots: 36 points at 600 dots per inch are
// 300. PonPagina refuses only margins that were given, so they can be read here.
QPointF ZCTrabajoImpresion::PonPaginaEntera(QPrinter& impresora, const PaginaPedida& pagina)
{
    if (PonPagina(impresora, pagina))
        return {};
    impresora.setFullPage(true);
    return QPointF(pagina.margenes->left(), pagina.margenes->top()) * impresora.resolution() / 72;
}

void ZCTrabajoImpresion::MuestraPapel(const QDialog& ventana, const QPageSize& papel)
{
    auto* papeles = ventana.findChild<QComboBox*>(QStringLiteral("pageSizeCombo"));
    auto* ancho = ventana.findChild<QDoubleSpinBox*>(QStringLiteral("pageWidth"));
    auto* alto = ventana.findChild<QDoubleSpinBox*>(QStringLiteral("pageHeight"));
    const auto* unidades = ventana.findChild<QComboBox*>(QStringLiteral("unitCombo"));
    // These are the names of widgets inside Qt's own window. Where one is missing, the window
    // stays as it is.
    if (!papeles || !ancho || !alto || !unidades)
        return;
    int suyo = -1, libre = -1;
    for (int i = 0; i < papeles->count(); ++i) {
        const QPageSize este = papeles->itemData(i).value<QPageSize>();
        // The first entry of the same size counts. An entry without a valid paper is the one for a
        // size of one's own.
        if (suyo < 0 && este.isValid() && este.isEquivalentTo(papel))
            suyo = i;
        if (!este.isValid())
            libre = i;
    }
    // Before the sizes are entered, because a change of entry makes Qt fill in width and height
    // itself.
    if (suyo >= 0 || libre >= 0)
        papeles->setCurrentIndex(suyo >= 0 ? suyo : libre);
    if (suyo >= 0 || libre < 0)
        return;
    // In the unit that the window shows: 100 mm become about 3.94 where it shows inches. The cast
    // works because both enumerations number their units alike.
    const QSizeF tamano = papel.size(QPageSize::Unit(unidades->currentData().value<QPageLayout::Unit>()));
    ancho->setValue(tamano.width());
    alto->setValue(tamano.height());
}

namespace {
/// Qt's window for paper and options begins with the printer's default paper, and puts that on the job although nobody
/// has opened it.
class PapelDelDialogo : public QObject
{
public:
    // Has to be created once the printer has the wanted paper, which is copied here, and before
    // the dialog runs.
    PapelDelDialogo(const QPrintDialog& dialogo, const QPrinter& impresora)
        : m_dialogo(dialogo), m_papel(impresora.pageLayout().pageSize())
    {
        // On the whole application, so it does not matter when Qt creates its window. The filter
        // goes with this object.
        qApp->installEventFilter(this);
    }
    /// Whether somebody has accepted it there.
    bool SeHaElegido() const
    {
        const QDialog* ventana = Ventana();
        return ventana && ventana->result() == QDialog::Accepted;
    }

    bool eventFilter(QObject* objeto, QEvent* suceso) override
    {
        // Only the first showing counts: whoever opens the window again finds their own choice.
        // The type is tested first, as events of the whole application pass here and the search
        // for the window is slower.
        if (suceso->type() != QEvent::Show || objeto != Ventana() || m_vista == objeto)
            return false;
        m_vista = static_cast<QDialog*>(objeto);
        ZCTrabajoImpresion::MuestraPapel(*m_vista, m_papel);
        return false;
    }

private:
    QDialog* Ventana() const
    {
        // The class is private to Qt, so it can be recognised only by its name.
        for (QDialog* ventana : m_dialogo.findChildren<QDialog*>())
            if (ventana->inherits("QPrintPropertiesDialog"))
                return ventana;
        return nullptr;
    }

    const QPrintDialog& m_dialogo;
    const QPageSize m_papel;
    // Becomes null when the window is deleted, so a new one at the same address is not taken for
    // the old.
    QPointer<QDialog> m_vista;
};

/// A file gets its ending. Qt has asked by then whether the name without it may take the place of another one.
class DialogoImpresion : public QPrintDialog
{
public:
    using QPrintDialog::QPrintDialog;

    void accept() override
    {
        auto* fichero = findChild<QLineEdit*>(QStringLiteral("filename"));
        const QFileInfo info(fichero ? fichero->text() : QString());
        // "informe" becomes "informe.pdf" and "informe.txt" becomes "informe.txt.pdf", while
        // "informe.PS" stays, as the match ignores case. A disabled field means that no file is
        // printed.
        if (!info.fileName().isEmpty() && fichero->isEnabled() && !info.isDir() &&
            !QDir::match(QStringLiteral("*.pdf;*.ps"), info.fileName())) {
            const QString ruta = fichero->text() + QLatin1String(".pdf");
            // The longer name may be that of another file, about which Qt has not asked. After a
            // no the dialog stays open.
            if (!PuedeReemplazarse(this, windowTitle(), ruta))
                return;
            fichero->setText(ruta);
        }
        QPrintDialog::accept();
    }
};
} // namespace

bool ZCTrabajoImpresion::Pregunta(QPrinter& impresora, QWidget* padre, const QString& titulo,
                                  const PaginaPedida& pagina, const std::function<void(QPrintDialog&)>& prepara,
                                  const std::function<void(QPrintDialog&)>& aceptado)
{
    // Before the page: a proposed file turns the output into PDF, and PonPagina treats that
    // differently from a printer.
    Propon(impresora, titulo);
    PonPagina(impresora, pagina);
    DialogoImpresion dialogo(&impresora, padre);
    if (prepara)
        prepara(dialogo);
    // Lives through exec() to watch for the window, and is asked afterwards whether the paper was
    // accepted there.
    const PapelDelDialogo papel(dialogo, impresora);
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    PaginaPedida suya;
    // Without this acceptance the paper now on the printer may be just its default, so the
    // caller's page is used again.
    if (papel.SeHaElegido()) {
        const PaginaPedida elegida = PaginaPedida::De(impresora.pageLayout());
        suya.papel = elegida.papel;
        suya.orientacion = elegida.orientacion;
        // Paper and orientation are the user's already, so the caller adds the margins, and the
        // window's margins count only when the caller has none.
        suya.Completa(pagina).Completa(elegida);
    } else {
        suya = pagina;
    }
    // Again, because the dialog may have changed both the printer and its page.
    PonPagina(impresora, suya);
    if (impresora.pageOrder() == QPrinter::LastPageFirst)
        PonOpcion(impresora, QStringLiteral("outputorder"), QStringLiteral("reverse"));
    // Last, when page and options are final.
    if (aceptado)
        aceptado(dialogo);
    return true;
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
    // A complete PDF ends with this mark, so the last 16 bytes show whether the end has reached
    // the disk. A shorter file is read from its start.
    if (!pdf.open(QIODevice::ReadOnly) || !pdf.seek(qMax<qint64>(0, pdf.size() - 16)) ||
        !pdf.readAll().contains("%%EOF")) {
        error = SinSitio(destino);
        return false;
    }
    if (destino.endsWith(QLatin1String(".ps"), Qt::CaseInsensitive)) {
        // A QFile has to be closed before it gets another name, which happens below.
        pdf.close();
        const QString programa = QStandardPaths::findExecutable(QStringLiteral("pdftops"));
        QTemporaryFile convertido(QFileInfo(pintado).absolutePath() + QStringLiteral("/.XXXXXX.ps"));
        // Any result but 0 is a failure, including a program that cannot start or crashes.
        if (programa.isEmpty() || !convertido.open() ||
            QProcess::execute(programa, {pintado, convertido.fileName()}) != 0) {
            error = programa.isEmpty()
                        ? tr("Para escribir %1 hace falta el programa pdftops. Elija un fichero .pdf").arg(nombre)
                        : tr("No se ha podido convertir a PostScript para escribir %1").arg(nombre);
            return false;
        }
        pdf.setFileName(convertido.fileName());
        // Opened before this block ends, since `convertido` then deletes its file; on Unix an open
        // file can still be read after that.
        if (!pdf.open(QIODevice::ReadOnly)) {
            error = tr("No se ha podido escribir %1: %2").arg(nombre, pdf.errorString());
            return false;
        }
    }
    // Writes beside the target and replaces it only on commit. On every earlier return an older
    // file stays as it was.
    QSaveFile fichero(destino);
    // The check for the end mark has left the position near the end.
    bool bien = pdf.seek(0) && fichero.open(QIODevice::WriteOnly);
    while (bien && !pdf.atEnd()) {
        const QByteArray trozo = pdf.read(1 << 20);
        // Nothing read before the end is an error, and stops the loop. A file of 2.5 MiB passes in
        // three pieces.
        bien = !trozo.isEmpty() && fichero.write(trozo) == trozo.size();
    }
    // QSaveFile alone does not notice that the last bytes have found no room.
    if (bien && fichero.flush() && fichero.commit())
        return true;
    error = tr("No se ha podido escribir %1: %2").arg(nombre, fichero.errorString());
    return false;
}

#pragma once

#include <QCoreApplication>
#include <QPageLayout>
#include <QPainter>
#include <QString>
#include <QVariant>

#include <functional>
#include <memory>
#include <optional>

class QDialog;
class QPrintDialog;
class QPrinter;
class QTemporaryFile;
class QWidget;

/// What somebody wants of a page. The first who says something of paper, orientation or margins counts; what nobody
/// says is the printer's own.
struct PaginaPedida
{
    QPageSize papel; ///< not valid: nothing said
    std::optional<QPageLayout::Orientation> orientacion;
    std::optional<QMarginsF> margenes; ///< in points

    /// All that such a page says.
    static PaginaPedida De(const QPageLayout&);
    /// Takes from somebody who comes later what is open so far.
    PaginaPedida& Completa(const PaginaPedida& otra);
};

/// Prints on a printer, or into the file whose name the printer has, and tells whether everything has arrived, which Qt
/// does not. A file takes the place of an older one only when it is complete, and a queue gets a whole job or none.
/// Works in any thread.
class ZCTrabajoImpresion
{
    Q_DECLARE_TR_FUNCTIONS(ZCTrabajoImpresion)
public:
    /// The title is that of the job and of the PDF. The printer is the caller's, set up already.
    ZCTrabajoImpresion(QPrinter& impresora, const QString& titulo);
    ZCTrabajoImpresion(const ZCTrabajoImpresion&) = delete;
    ZCTrabajoImpresion& operator=(const ZCTrabajoImpresion&) = delete;
    /// Without Termina there is no new file, and nothing on paper.
    ~ZCTrabajoImpresion();

    /// At work on the printer; null when nothing can be printed.
    QPainter* Empieza();
    bool Termina();
    /// Why not, as a sentence for the user.
    const QString& GetError() const { return m_error; }

    /// When no further page can begin: what has become of the file. Empty for a queue.
    QString GetCorte() const;

    /// Before anybody asks this thread for printers: a print server that does not answer would hold each question for a
    /// minute. For some time there are no printers then.
    static void BuscaServidor();
    /// How a job is called, and on a computer without printers which file is proposed.
    static void Propon(QPrinter&, const QString& titulo);
    /// What is printed on it now is for a preview, which only records it.
    static bool EsPreliminar(const QPrinter&);
    /// False when the printer refuses the margins: it has its least ones then on the sides where they are larger.
    static bool PonPagina(QPrinter&, const PaginaPedida&);
    /// The same for what is laid out already, and keeps its margins on every printer. Where the painter has to begin.
    static QPointF PonPaginaEntera(QPrinter&, const PaginaPedida&);
    /// Lets people choose a printer, its paper and its options for a job of that title, which is also the file that is
    /// proposed on a computer without printers. What they say of the paper counts before `pagina`, of the margins
    /// behind it. `prepara` may change the dialog, `aceptado` read it.
    static bool Pregunta(QPrinter&, QWidget* padre, const QString& titulo, const PaginaPedida& pagina = {},
                         const std::function<void(QPrintDialog&)>& prepara = {},
                         const std::function<void(QPrintDialog&)>& aceptado = {});
    /// Qt's windows for paper do not begin with the paper of their printer; this shows it there.
    static void MuestraPapel(const QDialog& ventana, const QPageSize&);
    /// From which tray the next job of a queue takes its paper: as the queue calls it, or else a QPrinter::PaperSource.
    static void PonBandeja(QPrinter&, int origen, const QString& nombre = {});
    /// The tray that somebody has chosen, as its queue calls it; empty for none.
    static QString GetBandeja(const QPrinter&);
    /// What people choose for a job beside its paper: copies, both sides, colours and whatever else its queue offers.
    static QVariantList GetElegido(const QPrinter&);
    static void PonElegido(QPrinter&, const QVariantList&);
    /// The sentence for a file that has been cut off.
    static QString SinSitio(const QString& fichero);
    /// Puts a PDF that has been painted somewhere else in its place; ".ps" is converted. False with the reason.
    static bool GuardaFichero(const QString& pintado, const QString& destino, QString& error);

private:
    void Suelta();
    void Retira();

    QPrinter& m_impresora;
    const QString m_titulo;
    const QString m_fichero; ///< empty for a queue
    std::unique_ptr<QTemporaryFile> m_temporal;
    QPainter m_pintor;
    bool m_preliminar = false;
    QString m_error;
};

#pragma once

#include <QCoreApplication>
#include <QPainter>
#include <QString>

#include <memory>

class QPrinter;
class QTemporaryFile;

/// Prints on a printer, or into the file whose name the printer has, and tells whether everything has arrived, which Qt
/// does not. A file takes the place of an older one only when it is complete. Begin when there is something to print:
/// what has begun in a queue cannot be taken back. Works in any thread.
class ZCTrabajoImpresion
{
    Q_DECLARE_TR_FUNCTIONS(ZCTrabajoImpresion)
public:
    /// The title is that of the job and of the PDF. The printer is the caller's, set up already.
    ZCTrabajoImpresion(QPrinter& impresora, const QString& titulo);
    ZCTrabajoImpresion(const ZCTrabajoImpresion&) = delete;
    ZCTrabajoImpresion& operator=(const ZCTrabajoImpresion&) = delete;
    /// Without Termina there is no new file.
    ~ZCTrabajoImpresion();

    /// At work on the printer; null when nothing can be printed.
    QPainter* Empieza();
    bool Termina();
    /// Why not, as a sentence for the user.
    const QString& GetError() const { return m_error; }

    /// When no further page can begin: what has become of the file. Empty for a queue.
    QString GetCorte() const;

    /// Before a dialog that asks for the printer: how the job is called, and on a computer without printers which file
    /// is proposed.
    static void Propon(QPrinter&, const QString& titulo);
    /// From which tray the next job of a queue takes its paper: a QPrinter::PaperSource.
    static void PonBandeja(QPrinter&, int origen);
    /// The sentence for a file that has been cut off.
    static QString SinSitio(const QString& fichero);
    /// Puts a PDF that has been painted somewhere else in its place; ".ps" is converted. False with the reason.
    static bool GuardaFichero(const QString& pintado, const QString& destino, QString& error);

private:
    void Suelta();

    QPrinter& m_impresora;
    const QString m_titulo;
    const QString m_fichero; ///< empty for a queue
    std::unique_ptr<QTemporaryFile> m_temporal;
    QPainter m_pintor;
    bool m_preliminar = false;
    QString m_error;
};

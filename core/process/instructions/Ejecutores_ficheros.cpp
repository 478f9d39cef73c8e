/*
 * Copies, renames, deletes and examines files, and reads and writes text files line by line. A
 * path has to pass PuedeSalir before the disk is asked about it. FicheroAbrir puts its stream into
 * the processor under a name, runs its block and takes the name out again; in between, the
 * instructions for lines find the stream by that name. Copies, renames and written lines are
 * reported with AnotaHecho.
 */
#include "core/process/Ejecutores.h"
#include "core/process/FicherosDeRun.h"
#include "core/process/PerdidasDeRun.h"
#include "core/values/CodecDeTexto.h"

#include <QFile>
#include <QFileInfo>
#include <QTextCodec>
#include <QTextStream>

// Files of the computer on which the run takes place. What fails shows in the result variables alone.

namespace {

QString RutaDe(const ZCPaso& paso, int n) { return paso.valor(n).GetTexto(); }

/// Notes what has been done out there, and answers it.
bool HechoFuera(bool bien)
{
    // A failure is not noted, only handed back for the result variable.
    if (bien)
        ZCProcesador::AnotaHecho();
    return bien;
}

void CopiarFichero(ZCPaso& paso)
{
    const QString origen = RutaDe(paso, 1), destino = RutaDe(paso, 2);
    bool bien =
        paso.procesador.PuedeSalir(origen) && paso.procesador.PuedeSalir(destino) && QFile::copy(origen, destino);
    // The last bytes may have found no room on the disk, which the copy does not tell.
    if (bien && QFileInfo(destino).size() < QFileInfo(origen).size()) {
        // QFile::copy refuses a destination that exists, so what is removed here is the cut-off
        // copy just made. With 600 of 1000 bytes arrived it goes, and the answer is false.
        QFile::remove(destino);
        bien = false;
    }
    paso.escribe(3, HechoFuera(bien));
}

void RenombrarFichero(ZCPaso& paso)
{
    const QString origen = RutaDe(paso, 1), destino = RutaDe(paso, 2);
    const bool puede = paso.procesador.PuedeSalir(origen) && paso.procesador.PuedeSalir(destino);
    // QFile::rename does not overwrite: if the destination exists, the answer is false and both
    // files stay.
    paso.escribe(3, HechoFuera(puede && QFile::rename(origen, destino)));
}

void EliminarFichero(ZCPaso& paso)
{
    QFile fichero(RutaDe(paso, 1));
    paso.escribe(2, paso.procesador.PuedeSalir(fichero.fileName()) && FicherosDeRun::Borra(fichero));
}

void ExisteFichero(ZCPaso& paso)
{
    const QString ruta = RutaDe(paso, 1);
    // A path that PuedeSalir refuses looks like a missing file: false, and size 0.
    const bool existe = paso.procesador.PuedeSalir(ruta) && QFile::exists(ruta);
    paso.escribe(2, existe);
    paso.escribe(3, existe ? QFileInfo(ruta).size() : qint64(0));
}

void GetAtributosFichero(ZCPaso& paso)
{
    const QString ruta = RutaDe(paso, 1);
    const QFileInfo info(ruta);
    // Here the result variables keep their former values, unlike in ExisteFichero, which writes
    // them in either case.
    if (!paso.procesador.PuedeSalir(ruta) || !info.exists())
        return;
    paso.escribe(2, info.lastModified().date());
    paso.escribe(3, info.lastModified().time());
    paso.escribe(4, info.size());
}

// The choice is an index from 0: 2 gives ReadWrite, Truncate and Text. Outside 0 to 3 only Text is
// left, which grants no access, so open fails and FicheroAbrir answers false.
QIODevice::OpenMode ModoDeFichero(int eleccion)
{
    constexpr QIODevice::OpenMode modos[] = {QIODevice::ReadOnly, QIODevice::ReadWrite,
                                             QIODevice::ReadWrite | QIODevice::Truncate,
                                             QIODevice::ReadWrite | QIODevice::Append};
    return eleccion >= 0 && eleccion < int(std::size(modos)) ? modos[eleccion] | QIODevice::Text : QIODevice::Text;
}

/// A text file at work. Who has read in it writes at its end, and reads on from where he was up to what was there
/// before.
class TextoDeFichero : public QTextStream
{
public:
    using QTextStream::QTextStream;

    QString Lee()
    {
        // Tells Graba that there may be a rest to put aside before it writes.
        m_leido = true;
        return m_resto ? m_resto->readLine() : readLine();
    }
    void Graba(const QString& linea)
    {
        // Reading and writing share one position in the file. The first write after a read
        // therefore takes the rest into memory, which also moves the position to the end. With
        // lines A, B, C, reading A and writing D puts D after C; Lee then gives B and C from
        // memory, but not D.
        if (m_leido && !m_resto) {
            m_porLeer = readAll();
            m_resto = std::make_unique<QTextStream>(&m_porLeer);
        }
        *this << ConSusCodigos(linea, codec()) << endl;
    }

private:
    bool m_leido = false;
    // m_resto points to this string, so it is declared first and destroyed last.
    QString m_porLeer;
    std::unique_ptr<QTextStream> m_resto;
};

// The cast is unchecked: whatever is registered with AddFicheroTexto has to be a TextoDeFichero,
// as in FicheroAbrir. A null pointer stays null.
std::shared_ptr<TextoDeFichero> FicheroDe(const ZCPaso& paso)
{
    return std::static_pointer_cast<TextoDeFichero>(paso.procesador.GetFicheroTexto(paso.texto(1)));
}

/// The name under which a block finds its file, as long as the block runs.
struct FicheroConNombre
{
    FicheroConNombre(ZCProcesador& p, const QString& n, const std::shared_ptr<QTextStream>& texto)
        : procesador(p), nombre(n)
    {
        procesador.AddFicheroTexto(nombre, texto);
    }
    // A copy would take the name out a second time, and too early.
    FicheroConNombre(const FicheroConNombre&) = delete;
    FicheroConNombre& operator=(const FicheroConNombre&) = delete;
    // Also runs when the block is left by an exception, so the name does not outlive the block.
    ~FicheroConNombre() { procesador.RemoveFicheroTexto(nombre); }

    ZCProcesador& procesador;
    const QString nombre;
};

void FicheroAbrir(ZCPaso& paso)
{
    QFile fichero(RutaDe(paso, 2));
    // To open it may empty it.
    if (paso.procesador.GetFicheroTexto(paso.texto(1)) || !paso.procesador.PuedeSalir(fichero.fileName()) ||
        !fichero.open(ModoDeFichero(paso.eleccion(3)))) {
        // The block does not run. A name already in use ends here too, so an inner FicheroAbrir
        // cannot take over the name of an outer one.
        paso.escribe(4, false);
        return;
    }
    const auto texto = std::make_shared<TextoDeFichero>(&fichero);
    // Set before the block, so that the block can already ask for it; the outcome of closing
    // replaces it afterwards.
    paso.escribe(4, true);
    // With no name, or one that Qt does not know, the stream keeps the codec it has.
    if (QTextCodec* codec = paso.vacio(5) ? nullptr : QTextCodec::codecForName(paso.texto(5).toLatin1()))
        texto->setCodec(ConTodosLosSignos(codec));
    // Declared outside the condition, so that it lasts through the block.
    std::unique_ptr<PerdidasDeRun::DeFuera> deFuera;
    if (!fichero.isWritable()) {
        texto->setCodec(CodecParaLeer(fichero.fileName(), texto->codec()));
        deFuera = std::make_unique<PerdidasDeRun::DeFuera>();
    }
    {
        const FicheroConNombre conNombre(paso.procesador, paso.texto(1), texto);
        paso.ejecutaBloque();
    }
    // Flushes what is pending and parts the stream from the local QFile, which ends with this
    // function even if someone still holds the stream.
    texto->setDevice(nullptr);
    fichero.close();
    // Asked after close, so that a failure in the last flush counts.
    paso.escribe(4, fichero.error() == QFileDevice::NoError);
}

void FicheroGrabarLinea(ZCPaso& paso)
{
    const auto texto = FicheroDe(paso);
    const auto* fichero = texto ? qobject_cast<QFileDevice*>(texto->device()) : nullptr;
    bool bien = fichero && fichero->isWritable();
    if (bien) {
        texto->Graba(paso.valor(2).GetTexto());
        // Graba ends with endl, which flushes, so a full disk shows at this line and not only on
        // closing.
        bien = fichero->error() == QFileDevice::NoError;
        // A run that begins anew empties this file again.
        if (!(fichero->openMode() & QIODevice::Truncate))
            ZCProcesador::AnotaHecho();
    }
    paso.escribe(3, bien);
}

void FicheroLeerLinea(ZCPaso& paso)
{
    const auto texto = FicheroDe(paso);
    QString linea;
    if (texto) {
        linea = texto->Lee();
        paso.escribe(2, linea);
    }
    // An empty line is not a null string and counts as read. Null comes at the end of the text, or
    // when no file has that name.
    paso.escribe(3, !linea.isNull());
}

} // namespace

QVector<FilaEjecutor> EjecutoresFicheros()
{
    return {{ejBasico, ciCopiarFichero, CopiarFichero, true},
            {ejBasico, ciEliminarFichero, EliminarFichero, true},
            {ejBasico, ciRenombrarFichero, RenombrarFichero, true},
            {ejBasico, ciExisteFichero, ExisteFichero, true},
            {ejBasico, ciFicheroAbrir, FicheroAbrir, true},
            {ejBasico, ciFicheroGrabarLinea, FicheroGrabarLinea, true},
            {ejBasico, ciFicheroLeerLinea, FicheroLeerLinea, true},
            {ejBasico, ciGetAtributosFichero, GetAtributosFichero, true}};
}

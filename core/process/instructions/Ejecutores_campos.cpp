/*
 * Carries out the instructions on one field of the record at work: setting, reading and clearing
 * it, looking for it in indexes, and moving object contents to and from files. The field comes as
 * an identifier in parameter 1, which Posicion turns into a position and Contenido into the loaded
 * object. Exports build all their bytes in memory before Guarda touches the file, and imports read
 * the whole file before the field is touched. Without a table, record or field the handlers write
 * false or an empty value, or do nothing.
 */
#include "core/process/Ejecutores.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/model/ZCFormula.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/values/CodecDeTexto.h"
#include "core/values/Fallo.h"
#include "core/values/Flujo.h"
#include "core/values/Imagenes.h"
#include "core/values/Reemplaza.h"

#include <QBuffer>
#include <QFile>
#include <QFileInfo>
#include <QImageReader>
#include <QImageWriter>
#include <QSaveFile>
#include <QTextStream>

// Single fields of the record: their values, their keys in indexes, and the contents of object fields as files. Only
// the record in memory changes. What fails shows in the result variables alone.

namespace {

const ZCMapObjeto* BuscaCampo(const ZCPaso& paso)
{
    // Needs only the table, whereas Posicion asks for a record as well. Handlers that go on to
    // change the record must therefore check Posicion too.
    return paso.ficha().GetTabla() ? paso.ficha().GetTabla()->GetObjeto(moCampo, paso.id(1)) : nullptr;
}

/// -1 when the table has no such field.
int Posicion(const ZCPaso& paso)
{
    const ZCMapObjeto* tabla = paso.ficha().GetTabla();
    // A result of 0 or more guarantees a record, and the callers rely on that when they
    // dereference GetFicha().
    return tabla && paso.ficha().GetFicha() ? tabla->LocalizaIdObjeto(moCampo, paso.id(1)) : -1;
}

/// The content of an object field, loaded when needed; null when there is none.
ZCCampoObjeto* Contenido(const ZCPaso& paso)
{
    ZCFicha* ficha = paso.ficha().GetFicha();
    if (!ficha || !ficha->GetRegistro())
        return nullptr;
    ZCCampoObjeto* contenido = ficha->GetRegistro()->GetCampoObjeto(paso.id(1));
    // Loading only reports success, so the content has to be fetched a second time.
    if (!contenido && ficha->LoadCampoObjeto(paso.id(1)))
        contenido = ficha->GetRegistro()->GetCampoObjeto(paso.id(1));
    return contenido;
}

const ZCCampoObjeto* ContenidoLleno(const ZCPaso& paso)
{
    const ZCCampoObjeto* contenido = Contenido(paso);
    // Empty content counts as none, so an export of it writes false and leaves the target file
    // alone.
    return contenido && !contenido->IsEmpty() ? contenido : nullptr;
}

/// A file is there whole or as it was before.
bool Guarda(const QString& senda, const QByteArray& bytes)
{
    QSaveFile fichero(senda);
    // In a folder where no temporary file can be made, Qt then writes straight into the target
    // instead of failing.
    fichero.setDirectWriteFallback(true);
    // The order matters: a short write stops the chain before Reemplaza, and an uncommitted
    // QSaveFile throws its temporary file away.
    return fichero.open(QIODevice::WriteOnly) && fichero.write(bytes) == bytes.size() && Reemplaza(fichero);
}

/// What is to be written. A process that does not look whether it has got an answer would write nothing over what
/// stored records hold.
ZCDato ValorNuevo(const ZCPaso& paso, int campo)
{
    const ZCDato valor = paso.valor(2);
    // Dereferenced without a test, so this may be called only after Posicion has found the field.
    const ZCRegistro& registro = *paso.ficha().GetFicha()->GetRegistro();
    const ZCRunVariables* variables = paso.procesador.m_pRunVariables;
    // An empty value is suspicious only if the record is stored and the field holds something now.
    // In a new record, whose number is 0, or in a field that is already empty, it is accepted
    // without further questions.
    const bool vacia = variables && valor.IsEmpty() && registro.GetDir() && !registro.IsEmpty(campo);
    const ZCMapObjeto* pregunta = vacia ? variables->GetSinRespuesta(paso.texto(2)) : nullptr;
    if (!pregunta)
        return valor;
    // A step made from the question's own instruction, so that its text can be worked out from
    // parameter 1 for the message.
    const ZCPaso suya(paso.procesador, ProgramaProceso::Este().GetInstruccion(pregunta));
    throw Fallo(ZCProcesador::tr("En segundo plano nadie puede contestar a «%1», y sin respuesta no se sigue. Si no "
                                 "hace falta, dé antes un valor a su variable, aunque sea 0.")
                    .arg(suya.valor(1).GetTexto()));
}

void ModificarCampo(ZCPaso& paso)
{
    const int i = Posicion(paso);
    if (i < 0)
        return;
    ZCFicha& ficha = *paso.ficha().GetFicha();
    // CopiaOFalla gets the first try with the formula itself. Only when it returns false is the
    // value worked out, checked by ValorNuevo and stored.
    if (!CopiaOFalla(ficha, paso.formula(2), ficha, i))
        PerdidasDeRun::Escribe(
            ficha, i, ValorNuevo(paso, i), [&](const ZCDato& valor) { ficha.SetCampo(i, valor); }, paso.formula(2));
}

/// Nothing that depends on the field follows.
void ModificarCampoOnly(ZCPaso& paso)
{
    const int i = Posicion(paso);
    if (i < 0)
        return;
    ZCFicha& ficha = *paso.ficha().GetFicha();
    // The value goes to the ZCRegistro below the ZCFicha. Storing it with ficha.SetCampo, as
    // ModificarCampo does, would take the other path and bring the dependent fields along.
    PerdidasDeRun::Escribe(
        ficha, i, ValorNuevo(paso, i), [&](const ZCDato& valor) { ficha.GetRegistro()->SetCampo(i, valor); },
        paso.formula(2));
}

void CalculaCamposDependientes(ZCPaso& paso)
{
    if (ZCFicha* ficha = paso.ficha().GetFicha())
        ficha->CalculaContenidoIncialCamposDependientes();
}

void GetCampo(ZCPaso& paso)
{
    const int i = Posicion(paso);
    paso.escribe(2, i < 0 ? ZCDato() : paso.ficha().GetFicha()->GetValorCampo(i));
}

void HaCambiadoCampo(ZCPaso& paso)
{
    const int i = Posicion(paso);
    paso.escribe(2, i >= 0 && paso.ficha().GetFicha()->HaCambiado(i));
}

void LimpiarCampoObjeto(ZCPaso& paso)
{
    const int i = Posicion(paso);
    if (i < 0)
        return;
    ZCRegistro& registro = *paso.ficha().GetFicha()->GetRegistro();
    // What nobody has loaded is emptied all the same.
    if (!registro.IsEmpty(i) && !registro.GetCampoObjeto(paso.id(1)))
        registro.NewCampoObjeto(paso.id(1));
    // This clears the field below the ZCFicha, which is told through OnChangeCampo at the end,
    // once the field has its final value.
    registro.ClearCampo(i);
    if (registro.GetDiseno().GetCampo(i).tipo == tcHora) // or it would be 0:00
        registro.SetCampo(i, QTime());
    paso.ficha().GetFicha()->OnChangeCampo(i);
}

void ExisteEnIndice(ZCPaso& paso)
{
    const ZCMapObjeto* tabla = paso.ficha().GetTabla();
    // Here parameter 1 identifies an index of the table, not a field.
    const int k = tabla && paso.ficha().GetFicha() ? tabla->LocalizaIdObjeto(moIndice, paso.id(1)) : -1;
    paso.escribe(2, k >= 0 && paso.ficha().GetFicha()->ExisteEnIndice(k));
}

void ExisteEnIndicesClaveUnica(ZCPaso& paso)
{
    QList<ZCMapObjeto*> indices;
    QStringList nombres;
    ZCFicha* ficha = paso.ficha().GetFicha();
    ZCRegistro* registro = ficha ? ficha->GetRegistro() : nullptr;
    // For a record among those in memory, the number is 0 during the search. If it is 57, the
    // check sees a record that is not stored yet, and 57 is put back afterwards.
    const zdir n = registro ? registro->GetDir() : 0;
    // The copy of a stored record still has its number, and will be another one.
    for (auto i = paso.procesador.GetIteratorFichasMemoria(); n && i.hasNext();)
        if (i.next().value() == ficha)
            registro->SetDir(0);
    const bool existe = ficha && ficha->ExisteEnIndicesClaveUnica(indices);
    // Must follow the search directly, as the record would otherwise go on without its number.
    // Where the loop changed nothing, this sets the same number again.
    if (n)
        registro->SetDir(n);
    for (const ZCMapObjeto* indice : qAsConst(indices))
        nombres += indice->GetNombre();
    paso.escribe(1, existe);
    // One index name per line, or empty text when no key is taken.
    paso.escribe(2, existe ? nombres.join(QLatin1Char('\n')) : QString());
}

/// A formula that people keep in a field, for the table to which the field leads.
void ComprobarFormulaDinamica(ZCPaso& paso)
{
    // True from the start: a field that leads to no table, or that holds no text, counts as
    // correct and gives an empty error.
    bool bien = true;
    QString error;
    const ZCMapObjeto* campo = BuscaCampo(paso);
    const ZCMapObjeto* tabla = campo ? GetMapTablaEnlazada(campo) : nullptr;
    if (const ZCCampoObjeto* contenido = tabla ? ContenidoLleno(paso) : nullptr) {
        QString texto;
        contenido->GetTexto(texto);
        // The table that the field leads to is passed for both arguments, so names in the formula
        // are not looked up in the record's own table.
        ZCCalculador calculador(tabla, tabla);
        bien = calculador.Verificar(ZCFormula(texto), error);
    }
    paso.escribe(2, bien);
    paso.escribe(3, error);
}

void ExportarBinario(ZCPaso& paso)
{
    const QString senda = paso.valor(2).GetTexto();
    const ZCCampoObjeto* contenido = ContenidoLleno(paso);
    paso.escribe(3, contenido && Guarda(senda, contenido->GetContenido().GetBytes()));
}

/// In the format that the file's name asks for.
void ExportarDibujo(ZCPaso& paso)
{
    const QString senda = paso.valor(2).GetTexto();
    const ZCCampoObjeto* contenido = ContenidoLleno(paso);
    const QImage dibujo = contenido ? contenido->GetImage() : QImage();
    // The suffix alone decides, in lower case: "Foto.JPG" gives "jpg".
    const QByteArray formato = QFileInfo(senda).suffix().toLower().toLatin1();
    QByteArray fichero;
    if (contenido && dibujo.isNull() && Descomprime(contenido->GetContenido().GetBytes(), fichero)) {
        // What is too large to be written anew goes as it is, if the format is its own.
        QSize grande;
        // Called for the size alone. If it stays empty, the bytes were not recognised as a picture
        // and the export fails.
        ImagenDeBytes(fichero, &grande);
        QBuffer guardado(&fichero);
        guardado.open(QIODevice::ReadOnly);
        // Qt reports "jpeg" where a file name may say "jpg", hence the translation. A stored PNG
        // can go to "foto.png" byte for byte, but to "foto.jpg" it gives false, as nothing is
        // converted here.
        const bool suyo = QImageReader(&guardado).format() == (formato == "jpg" ? QByteArray("jpeg") : formato);
        paso.escribe(3, !grande.isEmpty() && suyo && Guarda(senda, fichero));
        return;
    }
    // Encoding into memory first means that a format Qt cannot write leaves an existing file
    // untouched.
    QBuffer bytes;
    bytes.open(QIODevice::WriteOnly);
    QImageWriter escritor(&bytes, formato);
    paso.escribe(3, !dibujo.isNull() && escritor.write(dibujo) && Guarda(senda, bytes.data()));
}

void ExportarTexto(ZCPaso& paso)
{
    const QString senda = paso.valor(2).GetTexto();
    const ZCCampoObjeto* contenido = ContenidoLleno(paso);
    QByteArray bytes;
    if (contenido) {
        QString texto;
        contenido->GetTexto(texto);
        // The temporary stream is destroyed at the end of this statement, which flushes it. A
        // named stream would need a flush before the bytes are used.
        QTextStream(&bytes) << texto;
    }
    paso.escribe(3, contenido && Guarda(senda, bytes));
}

ZCCampoObjeto* ContenidoONuevo(const ZCPaso& paso)
{
    ZCCampoObjeto* contenido = Contenido(paso);
    // The record is not tested here, so the callers must have a position from Posicion first.
    return contenido ? contenido : paso.ficha().GetFicha()->GetRegistro()->NewCampoObjeto(paso.id(1));
}

bool EsObjeto(const ZCMapObjeto* campo, EMITipoCampoObjeto tipo)
{
    // The object type is asked for only once the field is known to be an object field.
    return campo && GetTipoCampo(campo) == tcObjeto && GetTipoCampoObjeto(campo) == tipo;
}

void ImportarBinario(ZCPaso& paso)
{
    bool bien = false;
    if (Posicion(paso) >= 0 && EsObjeto(BuscaCampo(paso), coBinario)) {
        QFile fichero(paso.valor(2).GetTexto());
        const QByteArray bytes = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
        // An empty file counts as a failure, so an import cannot wipe the field. The error test
        // catches a read that broke off halfway.
        bien = !bytes.isEmpty() && fichero.error() == QFileDevice::NoError;
        if (bien)
            ContenidoONuevo(paso)->SetContenido(ZCBuffer(bytes));
    }
    paso.escribe(3, bien);
}

/// Says whether the picture could be read, also when the field takes none.
void ImportarDibujo(ZCPaso& paso)
{
    QImage dibujo;
    const bool bien = Posicion(paso) >= 0 && LeeImagen(paso.valor(2).GetTexto(), dibujo);
    if (bien && EsObjeto(BuscaCampo(paso), coDibujo))
        ContenidoONuevo(paso)->SetImage(dibujo);
    paso.escribe(3, bien);
}

void ImportarTexto(ZCPaso& paso)
{
    const int i = Posicion(paso);
    bool bien = false;
    if (i >= 0) {
        QFile fichero(paso.valor(2).GetTexto());
        if (fichero.open(QIODevice::ReadOnly)) {
            QTextStream lector(&fichero);
            // Has to come before readAll, which decodes with the codec set at that moment.
            lector.setCodec(CodecParaLeer(fichero.fileName(), lector.codec()));
            const QString texto = lector.readAll();
            bien = !texto.isNull() && fichero.error() == QFileDevice::NoError;
            if (bien) {
                // Stays in force until this scope ends, and so covers the write below.
                const PerdidasDeRun::DeFuera deFuera;
                ZCFicha& ficha = *paso.ficha().GetFicha();
                PerdidasDeRun::Escribe(ficha, i, ZCDato(texto), [&](const ZCDato& valor) { ficha.SetCampo(i, valor); });
            }
        }
    }
    paso.escribe(3, bien);
}

void GetAtributosDibujo(ZCPaso& paso)
{
    const ZCCampoObjeto* contenido = ContenidoLleno(paso);
    // Without content the three result variables keep what they held before.
    if (!contenido)
        return;
    const QImage dibujo = contenido->GetImage();
    paso.escribe(2, dibujo.width());
    paso.escribe(3, dibujo.height());
    // The size of the decoded pixels, not of the stored content: 100 by 50 at 32 bits gives 20000.
    // A picture that cannot be decoded gives 0 in all three.
    paso.escribe(4, int(dibujo.sizeInBytes()));
}

} // namespace

QVector<FilaEjecutor> EjecutoresCampos()
{
    // All rows are of the kind ejFicha, since the handlers work through paso.ficha().
    return {{ejFicha, ciComprobarFormulaDinamica, ComprobarFormulaDinamica},
            {ejFicha, ciExisteEnIndice, ExisteEnIndice},
            {ejFicha, ciExisteEnIndicesClaveUnica, ExisteEnIndicesClaveUnica},
            {ejFicha, ciExportarBinario, ExportarBinario, true},
            {ejFicha, ciExportarDibujo, ExportarDibujo, true},
            {ejFicha, ciExportarTexto, ExportarTexto, true},
            {ejFicha, ciGetCampo, GetCampo},
            {ejFicha, ciHaCambiadoCampo, HaCambiadoCampo},
            {ejFicha, ciImportarBinario, ImportarBinario, true},
            {ejFicha, ciImportarDibujo, ImportarDibujo, true},
            {ejFicha, ciImportarTexto, ImportarTexto, true},
            {ejFicha, ciLimpiarCampoObjeto, LimpiarCampoObjeto},
            {ejFicha, ciModificarCampo, ModificarCampo},
            {ejFicha, ciGetAtributosDibujo, GetAtributosDibujo},
            {ejFicha, ciModificarCampoOnly, ModificarCampoOnly},
            {ejFicha, ciCalculaCamposDependientes, CalculaCamposDependientes}};
}

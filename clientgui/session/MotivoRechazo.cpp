/*
 * Turns an error code or a failed transaction into a sentence for the user and the fields that he
 * has to correct. MotivoRechazo chooses by the code, and the functions behind it look for the
 * cause in the record, its masters and the table definitions, with a general sentence when they
 * find none. MotivoParaInsistir also reads the stored record and merges it once the reason is
 * known, so that the user can accept again. These are no mere lookups: EnlazaConMostrados, which
 * is also used for missing records, may change links of the record in hand, and masters may be
 * read anew.
 */
#include "clientgui/session/MotivoRechazo.h"

#include "clientgui/session/MaestrosMostrados.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/Campo.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Comun.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/Mezcla.h"
#include "core/records/NombraFicha.h"
#include "core/records/Totales.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FormatoNumero.h"
#include "core/values/FraseErrorZatp.h"

#include <QCoreApplication>
#include <QPointer>
#include <QRegularExpression>
#include <QScopeGuard>
#include <QScopedValueRollback>

#include <algorithm>
#include <utility>
#include <vector>

using namespace ErrorZatp;

namespace {

/// Found by those who collect the texts to translate.
struct TextosRechazo
{
    Q_DECLARE_TR_FUNCTIONS(MotivoRechazo)
};

/// "Nombre", "Nombre" y "Apellido"...
QString Nombres(const ZCMapObjeto* tabla, const QList<ZCIdentificadorPrimario>& campos)
{
    QStringList nombres;
    for (const ZCIdentificadorPrimario& id : campos) {
        const ZCMapObjeto* campo = tabla->GetObjeto(moCampo, id);
        // An identifier that is no field of this table is shown by its own text.
        nombres.append('"' + (campo ? campo->GetNombre() : id.GetTexto()) + '"');
    }
    // The last name is taken off before the others are joined, so three fields give "A", "B" y
    // "C". A single name leaves the list empty and is returned alone, and no names give an empty
    // string.
    const QString ultimo = nombres.isEmpty() ? QString() : nombres.takeLast();
    return nombres.isEmpty() ? ultimo : TextosRechazo::tr("%1 y %2").arg(nombres.join(", "), ultimo);
}

/// A new record may get another code by itself, so that this is the reason when there is no other.
const ZCMapObjeto* GetIndiceRepetido(ZCFicha& ficha)
{
    QList<ZCMapObjeto*> indices;
    ficha.ExisteEnIndicesClaveUnica(indices);
    const ZCRegistro& registro = *ficha.GetRegistro();
    const ZCMapObjeto* codigo = nullptr;
    for (const ZCMapObjeto* indice : qAsConst(indices)) {
        // The index of the code is held back only for a record without a number. For a stored one,
        // the first index found is the answer, whichever it is.
        if (registro.GetDir() ||
            registro.GetDiseno().PosicionIndice(indice->GetIdentificador()) != registro.GetDiseno().GetIndiceCodigo())
            return indice;
        codigo = indice;
    }
    return codigo;
}

Rechazo DeClaveRepetida(ZCFicha& ficha)
{
    Rechazo rechazo;
    if (const ZCMapObjeto* indice = GetIndiceRepetido(ficha)) {
        // Parts of the index that are not fields of this table are left out. When none remains,
        // the sentence names no field.
        for (const ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice)) {
            if (ficha.GetTabla()->GetObjeto(moCampo, GetCampoParte(parte)))
                rechazo.campos.append(GetCampoParte(parte));
        }
    }
    rechazo.frase = rechazo.campos.isEmpty()
                        ? TextosRechazo::tr("Ya hay otra ficha con los mismos datos, y no se pueden repetir.")
                        : TextosRechazo::tr("Ya hay otra ficha con lo mismo en %1, y no se puede repetir.")
                              .arg(Nombres(ficha.GetTabla(), rechazo.campos));
    return rechazo;
}

/// The table of extensions in which the new code of a record is taken; null when it is taken in its own one.
const ZCMapObjeto* GetTablaConSuCodigo(ZCFicha& ficha)
{
    auto* enlaces = qobject_cast<ZCFichaEnlaces*>(&ficha);
    const ZCDisenoTabla::Puntero diseno = ficha.GetRegistro()->GetPunteroDiseno();
    // Only a stored record whose table has extensions is looked into. A repeated index in its own
    // table explains the error already, so that is ruled out as well.
    if (!enlaces || !ficha.GetRegistro()->GetDir() || !diseno->TieneExtensiones() || GetIndiceRepetido(ficha))
        return nullptr;
    ZCRegistro conOtro(*ficha.GetRegistro());
    conOtro.IgualaBuffers(); // it is looked for by the new code
    // The search works on a copy through a second object, so the record in hand and its masters
    // are left alone. The copy is declared first and so outlives the object that has been given
    // its address.
    const std::unique_ptr<ZCFicha> ahora(enlaces->CrearFicha(ficha.GetTabla()->GetFullID()));
    if (ahora)
        ahora->SetRegistroExterno(&conOtro);
    for (int i = 0; ahora && i < diseno->NumeroCampos(); ++i) {
        const ZCFicha* otra =
            diseno->GetCampo(i).enlace == cpMaestroExtension ? ahora->TicarMaestro(diseno->GetCampo(i).id) : nullptr;
        if (otra)
            return otra->GetTabla();
    }
    return nullptr;
}

/// As the user would write it himself.
QString TextoDeCampo(ZCFicha& ficha, int i)
{
    const QString nombre = GetNombreEnlazado(ficha, i);
    if (!nombre.isEmpty())
        return nombre;
    const ZCDisenoTabla::Campo& campo = ficha.GetRegistro()->GetDiseno().GetCampo(i);
    // Only numbers with decimals are formatted here, with separators and as many decimals as the
    // field has. Linked fields have been answered above by the name of their record.
    if (campo.tipo != tcNumerico || !campo.decimales)
        return TextoVisible(ficha, i);
    ZCDecimal numero;
    ficha.GetCampo(i, numero);
    constexpr int conSeparadores = 1;
    return FormatoNumero(numero, conSeparadores, campo.decimales);
}

Rechazo DeColision(ZCFicha& ficha, ZCFicha* almacenada)
{
    Rechazo rechazo;
    rechazo.frase = GetFraseErrorZatp(errorFichaColisionCampo);
    // Without the stored record nobody can say which fields clash, so the general sentence goes
    // out with no fields.
    if (!almacenada)
        return rechazo;
    const ZCRegistro& almacenado = *almacenada->GetRegistro();
    for (const int i : CamposQueChocan(*ficha.GetRegistro(), almacenado)) {
        const ZCDisenoTabla::Campo& campo = almacenado.GetDiseno().GetCampo(i);
        const QString nombre = Nombres(ficha.GetTabla(), {campo.id});
        rechazo.campos.append(campo.id);
        // A picture cannot be told, nor where it is kept.
        const bool seLee = !campo.EsObjeto() || campo.objeto == coTexto;
        rechazo.frase +=
            '\n' + (seLee ? TextosRechazo::tr("En %1 ha escrito: %2").arg(nombre, TextoDeCampo(*almacenada, i))
                          : TextosRechazo::tr("También ha cambiado %1.").arg(nombre));
    }
    // MotivoParaInsistir and FichasRepetidas::Actualiza merge the stored record into the one in
    // hand after this sentence is made, which is what allows another try.
    rechazo.frase += '\n' + TextosRechazo::tr("Acepte otra vez para guardar lo que ha escrito aquí.");
    return rechazo;
}

/// Whatever number somebody writes, it is none without the master that it belongs to.
Rechazo DeCodigoNoValido(const ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    // The code itself is to blame unless a parent field of it is empty. The loop does not stop at
    // the first, so with two empty parents the later one is named.
    ZCIdentificadorPrimario campo("ID");
    for (const int padre : registro.GetDiseno().GetPadresCodigo())
        if (registro.IsEmpty(padre))
            campo = registro.GetDiseno().GetCampo(padre).id;
    // The user is told that codes have run out only if this field generates them, the table has an
    // index for the code, and the record is new or has its code filled in. A stored record whose
    // code has been emptied is told that the code is not valid.
    const ZCMapObjeto* codigo = ficha.GetTabla()->GetObjeto(moCampo, campo);
    const QString nombre = Nombres(ficha.GetTabla(), {campo});
    // Whatever else a new record has there, the system gives it a free one.
    const bool agotado = codigo && GetModoGenerarClave(codigo) != gclNo &&
                         registro.GetDiseno().GetIndiceCodigo() >= 0 &&
                         (!registro.GetDir() || !registro.IsEmpty(registro.GetDiseno().GetCampoCodigo()));
    return {agotado ? TextosRechazo::tr("No quedan códigos nuevos: el último ya está dado. Escriba en %1 uno que esté "
                                        "libre, o pida a quien ha hecho la aplicación que alargue ese campo.")
                          .arg(nombre)
                    : TextosRechazo::tr("El código no es válido. Corrija %1.").arg(nombre),
            {campo}};
}

/// The record itself, or the one under which it is filed.
Rechazo DeInexistente(ZCFicha& ficha)
{
    // Masters that the user has seen are looked up first, by their numbers. This also moves links
    // to codes that have changed, so the tests below see the present ones.
    const Rechazo elegida = EnlazaConMostrados(ficha);
    if (!elegida.frase.isEmpty())
        return elegida;
    const ZCRegistro& registro = *ficha.GetRegistro();
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const QVector<int>& padres = diseno.GetPadresCodigo();
    // The unchanged link of a stored record is not suspected. Any other parent is missing when no
    // master is found for it.
    const auto falta = [&](int i) {
        return (!registro.GetDir() || registro.HaCambiado(i)) && !ficha.TicarMaestro(diseno.GetCampo(i).id);
    };
    const auto padre = std::find_if(padres.cbegin(), padres.cend(), falta);
    // With no parents, or with a stored record whose parents are all found, the record itself is
    // what is gone. A new record cannot be gone, so a parent is named even if all seem to be
    // there, and then it is the last one.
    if (padres.isEmpty() || (padre == padres.cend() && registro.GetDir()))
        return {GetFraseErrorZatp(errorFichaInexistente), {}};
    // The caches may still hold the one that is gone.
    return MotivoSinMaestro(ficha, diseno.GetCampo(padre == padres.cend() ? padres.constLast() : *padre).id);
}

/// What a record adds to a field of its master.
ZCDecimal GetAportacion(const ZCMapObjeto* componente, ZCFicha& ficha)
{
    ZCCalculador* calculador = ficha.GetCalculador();
    // Whichever way the function ends, the calculator gets its former setting back.
    const QScopedValueRollback<bool> calla(calculador->m_callaErrores, true);
    // An empty condition lets the value through, and one that gives zero makes the contribution
    // zero without computing the value.
    const ZCFormula& condicion = GetCondicionComponenteActualizacion(componente);
    return condicion.isEmpty() || !calculador->Calcular(condicion).GetValor().IsZero()
               ? calculador->Calcular(GetFormulaValorComponenteActualizacion(componente)).GetValor()
               : ZCDecimal();
}

/// Whether a changed field of a master can be why a rule says no, which only the server has. What records add to their
/// masters changes all the time: of that only what the fields of the record read.
bool PuedeSerMotivo(const ZCDisenoTabla& suya, const ZCIdentificadorPrimario& enlace, const ZCDisenoTabla& maestro,
                    int i)
{
    const ZCMapObjeto* tabla = suya.GetTabla();
    // This becomes true when the table adds to field i of the master through this very link. A
    // field that gets nothing that way is accepted at once as a possible reason.
    bool total = false;
    for (int a = 0; a < NumeroActualizaciones(tabla); ++a) {
        const ZCMapObjeto* actualizacion = GetActualizacion(tabla, a);
        for (int c = 0; c < NumeroComponentesActualizacion(actualizacion); ++c)
            total = total || (GetCampoEnlazadoActualizacion(actualizacion) == enlace &&
                              GetIDCampoComponenteActualizacion(GetComponenteActualizacion(actualizacion, c)) ==
                                  maestro.GetCampo(i).id);
    }
    if (!total)
        return true;
    // The list grows while it is walked, so it also takes in fields that depend on others already
    // in it. If 3 affects 5, and 5 affects 8 and 3, it ends as 3, 5, 8. The check for fields
    // already there is what makes a circle end.
    QVector<int> leidos{i};
    QStringList nombres;
    for (int n = 0; n < leidos.size(); ++n) {
        nombres << maestro.GetCampo(leidos.at(n)).id.GetTexto();
        for (const ZCDisenoTabla::Dependiente& dependiente : maestro.GetCampo(leidos.at(n)).dependientes)
            if (dependiente.efectos & ZCDisenoTabla::avisa && !leidos.contains(dependiente.campo))
                leidos.append(dependiente.campo);
    }
    // For a link CLI and the fields SALDO and RIESGO this finds #CLI.SALDO or #CLI.RIESGO in a
    // text. The word boundary at the end keeps SALDO from being found in SALDO2.
    const QRegularExpression camino('#' + enlace.GetTexto() + "\\.(" + nombres.join('|') + ")\\b");
    for (int j = 0; j < suya.NumeroCampos(); ++j)
        if (suya.GetCampo(j).contenidoInicial.GetTexto().contains(camino) ||
            suya.GetCampo(j).formula.GetTexto().contains(camino))
            return true;
    return false;
}

/// Reads the masters anew, which the rule has seen as they are by now. The first one that somebody else has changed
/// since it was shown; empty for none.
QString MaestroCambiado(ZCFicha& ficha)
{
    auto* suya = qobject_cast<ZCClientFicha*>(&ficha);
    const ZCDisenoTabla::Puntero diseno = ficha.GetRegistro()->GetPunteroDiseno();
    struct Mostrado
    {
        // The reading below may destroy a master, and then this pointer turns null and the entry
        // is passed over.
        QPointer<const ZCFicha> maestro;
        ZCIdentificadorPrimario enlace;
        QByteArray antes;
    };
    // The buffers have to be copied before the masters are read anew, since afterwards nothing
    // else here tells what the user had before him.
    std::vector<Mostrado> mostrados;
    for (int i = 0; suya && i < diseno->NumeroCampos(); ++i) {
        const ZCFicha* maestro =
            diseno->GetCampo(i).enlace == cpMaestro ? ficha.TicarMaestro(diseno->GetCampo(i).id) : nullptr;
        if (maestro && maestro->GetRegistro()->GetDir())
            mostrados.push_back({maestro, diseno->GetCampo(i).id, maestro->GetRegistro()->GetBuffer()});
    }
    if (mostrados.empty())
        return {};
    GetGestorSucursalesRun()->AnotaPorRefrescar();
    suya->RefrescaMaestros();
    for (const auto& [maestro, enlace, antes] : mostrados) {
        if (!maestro)
            continue;
        // In a copy, the buffer that was shown becomes the old one, so HaCambiado tells what
        // differs between then and now. The master itself keeps its own buffers.
        ZCRegistro ahora(*maestro->GetRegistro());
        ahora.SetBufferOnlyVie(antes);
        for (int i = 0; i < ahora.GetDiseno().NumeroCampos(); ++i)
            if (ahora.HaCambiado(i) && PuedeSerMotivo(*diseno, enlace, ahora.GetDiseno(), i))
                return NombraFicha(ahora);
    }
    return {};
}

/// A server speaks one language for all. Most of what its rules say are texts of the solution, which has them in
/// others.
QString EnMiIdioma(const ZCMapObjeto* tabla, const QString& dicho)
{
    QList<const ZCMapObjeto*> textos;
    // The whole sentence has to match a text of some constant in the same box. One that a rule has
    // put together from pieces finds no match and comes back as it was said.
    tabla->GetCaja()->GetObjetos(moConstante, textos);
    for (const ZCMapObjeto* texto : qAsConst(textos)) {
        if (texto->GetNombres().textos.values().contains(dicho))
            return texto->GetNombre();
    }
    return dicho;
}

/// A total that has no room for what the record adds to it, or a rule of the solution. `dicho`: what that has told.
Rechazo DeRegla(ZCFicha& ficha, const QString& dicho)
{
    const ZCMapObjeto* tabla = ficha.GetTabla();
    // The copy goes back to the old values, so that antes can work out what the record was already
    // adding to its masters. A new record adds nothing yet, and antes stays null.
    ZCRegistro viejo(*ficha.GetRegistro());
    viejo.SetBuffer(viejo.GetOldBuffer());
    auto* enlaces = qobject_cast<ZCFichaEnlaces*>(&ficha);
    const std::unique_ptr<ZCFicha> antes(enlaces && viejo.GetDir() ? enlaces->CrearFicha(tabla->GetFullID()) : nullptr);
    if (antes)
        antes->SetRegistroExterno(&viejo);
    for (int a = 0; a < NumeroActualizaciones(tabla); ++a) {
        const ZCMapObjeto* actualizacion = GetActualizacion(tabla, a);
        const ZCIdentificadorPrimario& enlace = GetCampoEnlazadoActualizacion(actualizacion);
        const ZCFicha* maestro = ficha.TicarMaestro(enlace);
        // With the same master, the total already holds the former contribution, and only the
        // difference has to fit: from 30 to 50 it needs room for 20. After a change of master, or
        // for a new record, the whole 50 has to fit.
        const bool mismo = antes && !ficha.GetRegistro()->HaCambiado(viejo.GetDiseno().PosicionCampo(enlace));
        for (int c = 0; maestro && c < NumeroComponentesActualizacion(actualizacion); ++c) {
            const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
            const ZCIdentificadorPrimario& total = GetIDCampoComponenteActualizacion(componente);
            // Only components that accumulate are tried, and the first total without room ends the
            // search. It names no fields of this record, because the total belongs to the master.
            if (GetModoComponenteActualizacion(componente) == actAcumular &&
                !CabeEnTotal(*maestro->GetRegistro(), maestro->GetRegistro()->GetDiseno().PosicionCampo(total),
                             GetAportacion(componente, ficha) -
                                 (mismo ? GetAportacion(componente, *antes) : ZCDecimal())))
                return {TextosRechazo::tr("%1 de %2 sería un número demasiado grande. Corrija lo que ha escrito.")
                            .arg(Nombres(maestro->GetTabla(), {total}),
                                 GetNombreSingularTabla(maestro->GetTabla()).GetCurrentString(true)),
                        {}};
        }
    }
    // No total was too big, so a rule has refused it. What the rule said comes first and a changed
    // master after it, each on its own line, and the general sentence serves only when there is
    // neither.
    QStringList frases;
    if (!dicho.isEmpty())
        frases.append(EnMiIdioma(tabla, dicho));
    const QString cambiado = MaestroCambiado(ficha);
    if (!cambiado.isEmpty())
        frases.append(TextosRechazo::tr("%1 ha cambiado mientras tanto. Compruebe lo que ha escrito y acepte otra vez.")
                          .arg(cambiado));
    return {frases.isEmpty() ? GetFraseErrorZatp(errorFichaRechazadoPorTrigger) : frases.join(QLatin1Char('\n')), {}};
}

} // namespace

Rechazo MotivoSinMaestro(const ZCFicha& ficha, const ZCIdentificadorPrimario& campo)
{
    return {TextosRechazo::tr("La ficha elegida en %1 ya no existe: alguien la ha eliminado. Elija otra.")
                .arg(Nombres(ficha.GetTabla(), {campo})),
            {campo}};
}

Rechazo MotivoRechazo(int codigo, ZCFicha& ficha, ZCFicha* almacenada)
{
    return MotivoRechazo(FalloDe(codigo), ficha, almacenada);
}

Rechazo MotivoRechazo(const Fallo& fallo, ZCFicha& ficha, ZCFicha* almacenada)
{
    const ZCIdentificadorPrimario idCodigo("ID");
    // The answer is empty although the write has failed, so an empty sentence does not mean
    // success.
    if (fallo.dicho)
        return {};
    switch (fallo.codigo) {
    case errorTransaccionDeshechaPorOrdenExpresa:
        // A Fallo is itself a text. When it holds one, that is handed on as what the rule has
        // said, and when it is empty the transaction was undone without a word.
        if (!fallo.isEmpty()) // a rule has ordered it
            return DeRegla(ficha, fallo);
        return {
            TextosRechazo::tr("El servidor ha deshecho lo que estaba a medias. Compruebe la ficha y acepte otra vez "
                              "para guardar lo que ha escrito."),
            {}};
    case errorFichaInexistente: return DeInexistente(ficha);
    case errorFichaColisionCampo: return DeColision(ficha, almacenada);
    case errorCodigoYaExiste:
        // The extension tables are asked first, because naming the table of the record would
        // mislead when the code is taken in one of them.
        if (const ZCMapObjeto* otra = GetTablaConSuCodigo(ficha))
            return {
                TextosRechazo::tr("El código nuevo ya lo tiene una ficha de %1. Escriba otro.").arg(otra->GetNombre()),
                {idCodigo}};
        return {
            TextosRechazo::tr("Ya hay otra ficha con este código en %1.").arg(Nombres(ficha.GetTabla(), {idCodigo})),
            {idCodigo}};
    case errorCodigoNoValido: return DeCodigoNoValido(ficha);
    case errorKeyYaExiste: return DeClaveRepetida(ficha);
    case errorFichaRechazadoPorTrigger: return DeRegla(ficha, fallo);
    default: return {GetFraseRechazo(fallo), {}};
    }
}

Rechazo MotivoParaInsistir(const Fallo& fallo, ZCFicha& ficha)
{
    auto* suya = qobject_cast<ZCFichaEnlaces*>(&ficha);
    // Only a clash of fields needs the stored record. If it cannot be read, the pointer is null
    // again, the general sentence is given and nothing is merged.
    std::unique_ptr<ZCFicha> ahora(
        fallo.codigo == errorFichaColisionCampo && suya ? suya->CrearFicha(ficha.GetTabla()->GetFullID()) : nullptr);
    if (ahora && !ahora->Leer(ficha.GetRegistro()->GetDir()))
        ahora.reset();
    // The guard runs once the returned reason has been built, so the clash is described before the
    // merge changes the record. Being declared after ahora, it also runs before that is destroyed.
    // Merging earlier would leave DeColision comparing a record that has been altered.
    const auto sabe = qScopeGuard([&] {
        if (ahora)
            MezclaCambios(*ficha.GetRegistro(), *ahora->GetRegistro());
    });
    return MotivoRechazo(fallo, ficha, ahora.get());
}

QString MotivoRechazo(const ZCTransaccionException& excepcion)
{
    // A table in memory says no more than that it is not there.
    const Fallo fallo = excepcion.GetError() ? excepcion.GetFallo() : FalloDe(errorFichaInexistente);
    if (fallo.dicho)
        return {};
    const QString deshecha =
        TextosRechazo::tr("El servidor ha deshecho la transacción. Lo que se había escrito en ella "
                          "no se ha guardado.");
    // There are three outcomes. If the transaction still stands, the failure is told alone. If it
    // was undone by express order and without a text, only the undoing is told. Otherwise both
    // are, with an empty line between them.
    if (!excepcion.EstaDeshecha())
        return GetFraseRechazo(fallo);
    return fallo.codigo == errorTransaccionDeshechaPorOrdenExpresa && fallo.isEmpty()
               ? deshecha
               : GetFraseRechazo(fallo) + "\n\n" + deshecha;
}

Rechazo EnlazaConMostrados(ZCFicha& ficha)
{
    MaestrosMostrados mostrados(ficha);
    if (!mostrados.IsEmpty())
        GetGestorSucursalesRun()->AnotaPorRefrescar(); // others may have changed them since they were shown
    // Links are moved to the present codes even when some master is missing. Only the first
    // missing one is told, in the order of the fields. An empty answer can also mean that a master
    // could not be read, and not that each was found.
    const QList<ZCIdentificadorPrimario> faltan = mostrados.Enlaza(ficha);
    return faltan.isEmpty() ? Rechazo() : MotivoSinMaestro(ficha, faltan.first());
}

/*
 * Rules that an instruction line of a process keeps while it is created, edited, switched off,
 * deleted and checked. The command drives nearly everything: it gives each parameter slot its
 * type, decides whether the line owns a block of sublines, and says which parameters declare local
 * variables. A property change is meant to pass through the hook that runs before it, which may
 * refuse the value, and then the one after it, which brings the block and the declared variables
 * into line with the new value. Error gathering only reads the tree and reports to the given
 * collector.
 */
#include "core/kinds/Instruccion.h"

#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapErrorInfo.h"

#include <QRegularExpression>

#include <algorithm>

namespace {

/// The local variable that a parameter of an instruction declares is a variable of the main object.
ZCMapObjeto* GetVariableLocal(const ZCMapObjeto* o, const ZCIdentificadorPrimario& id)
{
    return o->GetObjetoPrincipal()->GetObjeto(moVariable, id);
}

/// A line that was off before its block was: it stays so when the block comes on again. Among the styles, behind those
/// of EMIEstiloObjeto; only lines have it, and nobody is shown it.
constexpr int eoYaDesactivada = 0x40000;

// Parameter numbers and property ids are used interchangeably here: loops count from 1 and pass
// the number on as an id. This holds only while the six ids are consecutive and start at 1.
bool EsParametro(int i) { return i >= Instruccion_Parametro1 && i <= Instruccion_Parametro6; }

/// The text of parameter n means the same to both commands.
bool ConservaParametro(EMIComandoInstruccion viejo, EMIComandoInstruccion nuevo, int n)
{
    // All three must agree. Two parameters can both hold an identifier and still differ in the
    // kind of object it names, and then the old text would point at the wrong thing.
    return GetTipoDeDatoParamInstruccion(viejo, n) == GetTipoDeDatoParamInstruccion(nuevo, n) &&
           GetTipoMapObjetoParamInstruccion(viejo, n) == GetTipoMapObjetoParamInstruccion(nuevo, n) &&
           GetTipoEditorParamInstruccion(viejo, n) == GetTipoEditorParamInstruccion(nuevo, n);
}

} // namespace

// A line born inside a block that is off starts off too. It doesn't get the eoYaDesactivada mark,
// so it comes on together with its block.
void OnInitInstruccion(ZCMapObjeto* o)
{
    const ZCMapObjeto* padre = GetInstruccionPadreInstruccion(o);
    if (padre && GetDesactivadaInstruccion(padre))
        o->SetDataPropiedad(Instruccion_Desactivada, true);
}

/// A block is never empty: its last line is emptied instead.
bool OnDeleteInstruccion(ZCMapObjeto* o)
{
    const ZCMapObjeto* padre = GetInstruccionPadreInstruccion(o);
    // Only the sole line of a block that its parent's command requires is held back. If the
    // parent's command takes no block, even the last line may go.
    if (!padre || !HayDestinoInstruccion(GetComandoInstruccion(padre)) || padre->GetNumeroObjetos(moInstruccion) != 1)
        return true;
    SetComandoInstruccion(o, ciLibre);
    return false;
}

bool IsEnablePropiedadInstruccion(int i, ZCMapObjeto* o)
{
    // Properties that aren't parameters are always enabled. With a command of two parameters,
    // slots 1 and 2 are enabled and 3 to 6 are not.
    return !EsParametro(i) || i <= GetNumeroParametrosComandoInstruccion(o);
}

// Runs while the line still holds its old command, so both commands can be compared. The type
// behind valor depends on the property: a qint16 for the command, a QString for a parameter.
// Returning false refuses the value.
bool PreSetPropiedadInstruccion(int i, ZCMapObjeto* o, void* valor)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    if (i == Instruccion_Comando) {
        const auto nuevo = EMIComandoInstruccion(*static_cast<const qint16*>(valor));
        // Texts that would change meaning under the new command are emptied now, because
        // afterwards the old command, and with it the old meaning of each slot, is no longer
        // known.
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
            if (!ConservaParametro(comando, nuevo, n))
                SetParamInstruccion(o, n, QString());
    } else if (EsParametro(i) && EsParamVariableLocal(o, i)) {
        const EMITipoVariable tipo = GetTipoVariableParamInstruccion(comando, i);
        const ZCMapObjeto* variable = GetVariableLocal(o, ZCIdentificadorPrimario(*static_cast<const QString*>(valor)));
        // A name without a variable is accepted, since PostSetPropiedadInstruccion creates it. An
        // existing variable must have the type that the command asks for; -1 means that the
        // command takes any type.
        return !variable || tipo == EMITipoVariable(-1) || GetTipoVariable(variable) == tipo;
    }
    return true;
}

void PostSetPropiedadInstruccion(int i, ZCMapObjeto* o)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    if (i == Instruccion_Comando) {
        const bool hayBloque = o->GetNumeroObjetos(moInstruccion) > 0;
        // Keeps the block in step with the command: one that needs a block gets a first line at
        // once, and one that takes none loses all its sublines. Changing between two commands with
        // blocks leaves the sublines alone.
        if (HayDestinoInstruccion(comando) && !hayBloque)
            o->NewObjeto(moInstruccion);
        else if (!HayDestinoInstruccion(comando) && hayBloque)
            o->DeleteAllObjetos(moInstruccion);
    } else if (EsParametro(i) && EsParamVariableLocal(o, i)) {
        const ZCIdentificadorPrimario id(GetParamInstruccion(o, i));
        // An existing variable is reused as it is; its type was already checked before the value
        // was set.
        if (id.IsEmpty() || ExisteVariableLocal(o, id))
            return;
        if (ZCMapObjeto* variable = o->GetObjetoPrincipal()->NewObjeto(moVariable)) {
            variable->SetIdentificadorOnly(id, true); // nothing names it yet
            const EMITipoVariable tipo = GetTipoVariableParamInstruccion(comando, i);
            // -1 stands for any type and can't be given to a variable, so an alphabetic one is
            // made in that case.
            SetTipoVariable(variable, tipo == EMITipoVariable(-1) ? tvAlfabetico : tipo);
            SetArrayVariable(variable, DeclaraArrayParamInstruccion(comando, i));
        }
    }
}

void GetTablaPropiedadInstruccion(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // For these commands the second parameter is looked up in the table named by the first, not in
    // the origin of the line. Every other case falls through to the origin.
    switch (GetComandoInstruccion(o)) {
    case ciAPIZINGetCampoNombrePorID:
    case ciAPIZINGetNumeroCampoPorID:
    case ciCargarLista:
        if (i == Instruccion_Parametro2) {
            tabla.SetID(GetParamInstruccion(o, 1));
            return;
        }
        break;
    default: break;
    }
    GetOrigenInstruccion(o, tabla);
}

EMITipoDeDato ResuelvePropiedadVariable_Instruccion(int i, const ZCMapObjeto* o, EMITipoMapObjeto* kind,
                                                    EMITipoEditor* editor)
{
    // Only parameters change type with the command; the other properties answer with their fixed
    // declaration.
    if (!EsParametro(i)) {
        *kind = o->GetTipoMapObjetoPropiedad(i);
        *editor = o->GetTipoEditorPropiedad(i);
        return o->GetTipoDeDatoPropiedad(i);
    }
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    *kind = GetTipoMapObjetoParamInstruccion(comando, i);
    *editor = GetTipoEditorParamInstruccion(comando, i);
    return GetTipoDeDatoParamInstruccion(comando, i);
}

const QString& GetParamInstruccion(const ZCMapObjeto* o, int n)
{
    // The function returns a reference, so the empty answer for a number out of range needs a
    // string that outlives the call.
    static const QString ninguno;
    return EsParametro(n) ? o->Propiedad<QString>(n) : ninguno;
}

bool SetParamInstruccion(ZCMapObjeto* o, int n, const QString& texto)
{
    return EsParametro(n) && o->SetDataPropiedad(n, texto);
}

// Switches a line and its block on or off, remembering which sublines were off beforehand. Take a
// block with A on and B off: switching it off turns A off and marks B; switching it on again turns
// A on and only removes the mark from B, which stays off.
void SetDesactivadaInstruccion(ZCMapObjeto* o, bool desactivada)
{
    // More than a shortcut: switching off a block twice would otherwise find every subline off and
    // mark them all, and none would come back with the block.
    if (GetDesactivadaInstruccion(o) == desactivada)
        return;
    o->SetDataPropiedad(Instruccion_Desactivada, desactivada);
    // A change made to the line itself overrides what was remembered about it, so its own mark
    // goes.
    o->SetEstilos(o->GetEstilos() & ~eoYaDesactivada);
    for (ZCMapObjeto* sub : GetSubObjetos(o, moInstruccion)) {
        // A subline that was already off isn't descended into, so the marks inside its own block
        // survive until it is switched on itself.
        if (desactivada && GetDesactivadaInstruccion(sub))
            sub->SetEstilos(sub->GetEstilos() | eoYaDesactivada);
        else if (!desactivada && sub->GetEstilos() & eoYaDesactivada)
            sub->SetEstilos(sub->GetEstilos() & ~eoYaDesactivada);
        else
            SetDesactivadaInstruccion(sub, desactivada);
    }
}

ZCMapObjeto* GetInstruccionPadreInstruccion(const ZCMapObjeto* o)
{
    // Null for a line at the top level, whose parent is not an instruction.
    ZCMapObjeto* padre = o->GetObjetoPadre();
    return padre && padre->GetTipo() == moInstruccion ? padre : nullptr;
}

const ZCMapObjeto* GetProcesoInstruccion(const ZCMapObjeto* o)
{
    // Climbs through nested blocks to the first object that isn't an instruction. A line without a
    // parent yields the topmost line instead.
    while (o->GetTipo() == moInstruccion && o->GetObjetoPadre())
        o = o->GetObjetoPadre();
    return o;
}

int GetNumeroParametrosComandoInstruccion(const ZCMapObjeto* o)
{
    // Like the overloads that follow, this one only reads the command of the line and leaves the
    // answer to the overload that takes a command.
    return GetNumeroParametrosComandoInstruccion(GetComandoInstruccion(o));
}

int GetNumeroMinimoParametrosComandoInstruccion(const ZCMapObjeto* o)
{
    return GetNumeroMinimoParametrosComandoInstruccion(GetComandoInstruccion(o));
}

QString GetDescripcionComandoInstruccion(const ZCMapObjeto* o)
{
    return GetDescripcionComandoInstruccion(GetComandoInstruccion(o));
}

void GetMimeSourceIcosComandoInstruccion(const ZCMapObjeto* o, QString& ruta)
{
    GetMimeSourceIcosComandoInstruccion(GetComandoInstruccion(o), ruta);
}

bool AceptaOrigenNingunoInstruccion(const ZCMapObjeto* o)
{
    return AceptaOrigenNingunoInstruccion(GetComandoInstruccion(o));
}

bool AceptaOrigenFichaInstruccion(const ZCMapObjeto* o)
{
    return AceptaOrigenFichaInstruccion(GetComandoInstruccion(o));
}

bool AceptaOrigenListaInstruccion(const ZCMapObjeto* o)
{
    return AceptaOrigenListaInstruccion(GetComandoInstruccion(o));
}

bool TransaccionaInstruccion(const ZCMapObjeto* o) { return TransaccionaInstruccion(GetComandoInstruccion(o)); }

bool EsParamVariableLocal(const ZCMapObjeto* o, int n)
{
    // Naming a variable isn't enough: the command must also declare it through this parameter. The
    // hooks before and after a change both rely on this test to decide whether to check or create
    // a variable.
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    return GetTipoDeDatoParamInstruccion(comando, n) == tdIdentificador &&
           GetTipoMapObjetoParamInstruccion(comando, n) == moVariable &&
           DeclaraVariableLocalParamInstruccion(comando, n);
}

bool ExisteVariableLocal(const ZCMapObjeto* o, const ZCIdentificadorPrimario& id) { return GetVariableLocal(o, id); }

/// Whether a process sees to it that nothing stands at a path yet: it asks, deletes that, or takes another one each
/// time.
static bool EsFicheroNuevo(const ZCMapObjeto* linea, const QString& senda)
{
    // The word boundary keeps longer names out: "NOW(" matches, "snow(" does not.
    static const QRegularExpression cadaVez(QStringLiteral("\\b(now|uuid|random|randomCode)\\("),
                                            QRegularExpression::CaseInsensitiveOption);
    const QVector<FormulaCompilada::Palabra> palabras = ZCFormula(senda).GetCompilada().palabras;
    // The search starts at the process and not at the line, so a check or deletion counts wherever
    // it stands, even after the line.
    return senda.contains(cadaVez) || BuscaLinea(GetProcesoInstruccion(linea), [&](const ZCMapObjeto* otra) {
               const EMIComandoInstruccion comando = GetComandoInstruccion(otra);
               const QString suya = GetParamInstruccion(otra, 1);
               // Paths are compared as formula text, not by value: two different formulas that
               // give the same path don't match.
               if (comando == ciEliminarFichero || comando == ciExisteFichero)
                   return suya == senda;
               if (EsCondicionInstruccion(comando))
                   return suya.contains(QLatin1String("existsFile(") + senda, Qt::CaseInsensitive);
               // The path may take its changing part from a variable. If a line sets F to a
               // formula with uuid() and the path mentions F, the path counts as new.
               return comando == ciSetVariableLocal && GetParamInstruccion(otra, 2).contains(cadaVez) &&
                      std::any_of(palabras.cbegin(), palabras.cend(),
                                  [&suya](const FormulaCompilada::Palabra& palabra) {
                                      return palabra.id == ZCIdentificadorPrimario(suya);
                                  });
           });
}

/// What is right on the first day, and not when the file is there already.
static void ControlaFicheros(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    constexpr int lecturaEscritura = 1, limpia = 2;
    // Opening for reading and writing doesn't shorten the file: writing 40 bytes over an old file
    // of 100 leaves the last 60 in place. The warning is given only if the block writes through
    // the same first parameter, never reads through it, and runs no other process.
    if (comando == ciFicheroAbrir && GetParamInstruccion(linea, 3).toInt() == lecturaEscritura) {
        const auto es = [linea](EMIComandoInstruccion que) {
            return BuscaLinea(linea, [=](const ZCMapObjeto* otra) {
                return GetComandoInstruccion(otra) == que &&
                       GetParamInstruccion(otra, 1) == GetParamInstruccion(linea, 1);
            });
        };
        const bool llama = BuscaLinea(linea, [](const ZCMapObjeto* otra) {
            return GetComandoInstruccion(otra) == ciEjecutarProceso; // which may read it
        });
        if (es(ciFicheroGrabarLinea) && !es(ciFicheroLeerLinea) && !llama &&
            !EsFicheroNuevo(linea, GetParamInstruccion(linea, 2)))
            info->AddErrorPropiedad(
                Instruccion_Parametro3,
                ZCMapObjeto::tr("Si el fichero ya tenía más, su final queda detrás de lo nuevo. Elija «%1»")
                    .arg(_apszMOInstruccionModosAperturaFichero.Texto(limpia)));
    }
    const ZCMapObjeto* recorre = comando == ciRenombrarFichero ? linea->GetObjetoPadre() : nullptr;
    // Looks for a directory loop at any depth around the rename. Without one the climb ends at the
    // process or at null, the destination stays empty and the check below is passed over.
    while (recorre && recorre->GetTipo() == moInstruccion && GetComandoInstruccion(recorre) != ciRecorrerDirectorio)
        recorre = recorre->GetObjetoPadre();
    const QString destino = recorre && recorre->GetTipo() == moInstruccion ? GetParamInstruccion(linea, 2) : QString();
    // A field in it may be the code of what has been made of that very file.
    if (!destino.isEmpty() && GetParamInstruccion(linea, 3).isEmpty() && ZCFormula(destino).GetCampos().isEmpty() &&
        !EsFicheroNuevo(linea, destino))
        info->AddErrorPropiedad(
            Instruccion_Parametro3,
            ZCMapObjeto::tr("Donde ya hay un fichero con ese nombre, este se queda y se lee otra vez la próxima. Ponga "
                            "aquí una variable, y pregunte detrás por ella"));
}

void GetErroresInstruccion(const ZCMapObjeto* instruccion, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(instruccion);
    if ((comando == ciAddFichaObjeto || comando == ciAddListaObjeto) && GetParamInstruccion(instruccion, 1).isEmpty())
        info->AddErrorPropiedad(Instruccion_Parametro1, ZCMapObjeto::tr("Sin objeto"));
    if (comando == ciModificarCampo || comando == ciModificarCampoOnly) {
        // The field may be null when the parameter names none, hence the test before its type is
        // asked for.
        const ZCMapObjeto* campo = GetObjetoPropiedadInstruccion(Instruccion_Parametro1, instruccion);
        if (comando == ciModificarCampoOnly && campo && GetTipoCampo(campo) == tcObjeto)
            info->AddErrorPropiedad(Instruccion_Comando,
                                    ZCMapObjeto::tr("«%1» no escribe en %2: los textos largos, dibujos y ficheros se "
                                                    "guardan aparte de la ficha. Ponga en su lugar «%3»")
                                        .arg(GetDescripcionComandoInstruccion(comando),
                                             campo->GetIdentificador().GetTexto(),
                                             GetDescripcionComandoInstruccion(ciModificarCampo)));
        else
            ControlaValor({campo, ZCFormula(GetParamInstruccion(instruccion, 2)),
                           GetTablaOrigenInstruccion(instruccion), instruccion},
                          Instruccion_Parametro2, info);
    }
    ControlaFicheros(instruccion, info);
    ControlaContadores(instruccion, info);
    ControlaBucleSinFin(instruccion, info);
    // The check for lost changes is made only when the one before it returns false.
    if (!ControlaProcesoAjeno(instruccion, info))
        ControlaCambioPerdido(instruccion, info);
    ControlaTotalCopiado(instruccion, info);
    ControlaLineaEnServidor(instruccion, info);
    // What can no longer be chosen here, as after a change of the process, would do nothing.
    ZCIdentificadorRef tabla;
    // Whether these three commands have any effect depends on the process they stand in, so they
    // are also checked against what it permits; for the others the origin decides.
    const bool responde =
        comando == ciAddFichaSalida || comando == ciAddListaSalida || comando == ciSetRetornoProcesoNo;
    if (!AceptaOrigenComandoInstruccion(comando, GetOrigenInstruccion(instruccion, tabla)) ||
        (responde && !GetPermiteComandoInstruccion(instruccion, comando)))
        info->AddErrorPropiedad(Instruccion_Comando, ZCMapObjeto::tr("Aquí no hace nada"));
    const EINGruposInstrucciones grupo = GetGrupoInstrucciones(comando);
    if (grupo == giAPI)
        info->AddErrorPropiedad(Instruccion_Comando,
                                ZCMapObjeto::tr("El grupo de comandos APIZIN está obsoleto aunque todavía operativo."));
    else if (grupo == giScripts)
        info->AddErrorPropiedad(
            Instruccion_Comando,
            ZCMapObjeto::tr("El grupo de comandos Scripts está obsoleto aunque todavía operativo."));
}

/// What acts on the view itself when it names no control.
static bool ActuaSobreLaVista(EMIComandoInstruccion comando)
{
    // These ranges depend on the order of the command enumeration: a command inserted between two
    // limits joins the set without any change here.
    return (comando >= ciInterfazShow && comando <= ciInterfazHasFocus) || comando == ciInterfazSetStyleSheet ||
           (comando >= ciInterfazPVCFormularioAlta && comando <= ciInterfazPVCFormularioModificacion) ||
           (comando >= ciInterfazPVCGetMultisel && comando <= ciInterfazPVCRemoveFichaMultisel) ||
           comando == ciInterfazSetStyleSheet_ToFileScript;
}

bool PuedeFaltarInstruccion(int i, const ZCMapObjeto* instruccion)
{
    // With a minimum of two, parameters 3 and up may be left empty but 1 and 2 may not, except
    // that 1 may be empty when the command can act on the view itself.
    return i > GetNumeroMinimoParametrosComandoInstruccion(instruccion) ||
           (i == 1 && ActuaSobreLaVista(GetComandoInstruccion(instruccion)));
}

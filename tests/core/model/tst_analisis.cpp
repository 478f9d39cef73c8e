/*
 * Checks that names stay right across a solution: renames and moves are followed in references and
 * formulas, uses and texts are found at their places, and validation names what is missing or does
 * something other than it seems. Most tests work on the small solution that init builds and
 * compare exact texts or the lines that Errores gives. Others build a random SolucionAlAzar and
 * compare what LeeSignificados reads before and after a change, so that the engine that reads
 * formulas checks the code that rewrites them. Two more go through the tables of kinds and
 * commands, so that a new property or parameter is covered without a new test.
 */
#include "Relleno.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Control.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Lupa.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TuboLista.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/CambiaReferencias.h"
#include "core/model/ZCFoundMapObjetos.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Renames, uses, search and validation over a data box and an application box that inherits it.
class TestAnalisis : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aRenameIsFollowedEverywhere();
    void aRenameChangesNothingElse();
    void aRenameChangesNoMeaning();
    void aMoveChangesNoMeaning();
    void referencesChangeAllAtOnce();
    void fieldFormsFollowTheTable();
    void aBoxWithoutLockKeepsItsTexts();
    void usesAreFoundWithTheirPlaces();
    void everyUseIsFoundAndMissed();
    void everyPropertyFollowsAndIsFound();
    void everyParameterFollowsAndIsFound();
    void searchFindsPlaces();
    void searchFindsEveryText();
    void validationNamesWhatIsMissing();
    void aTotalWantsRoundedAmounts_data();
    void aTotalWantsRoundedAmounts();
    void aTextBehindANumberIsNamed();
    void aTotalOfRecordsInMemoryIsNamed();
    void whatChangesWithoutTheRecord_data();
    void whatChangesWithoutTheRecord();
    void anEditorSuitsItsField_data();
    void anEditorSuitsItsField();
    void whatIsTypedBehindALinkCanBeFound();
    void whatRunsButDoesSomethingElseIsNamed();

private:
    // Hides nothing of the box: the object is named directly, without the following of references
    // that SetIdentificador does, as nothing can name a new object yet.
    static ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id);
    static QByteArray Bytes(const ZCMapObjeto*);
    static QStringList Errores(const ZCMapObjeto*);

    // The store makes and closes both boxes; the pointers below lie inside them and are worthless
    // after cleanup.
    ZCMapCajaDatos* datos = nullptr;
    ZCMapCajaAplicacion* aplicacion = nullptr;
    ZCMapObjeto *tabla = nullptr, *nombre = nullptr, *iva = nullptr;
    // `ajeno` is a second form with a variable TOTAL and a control TEXTO of its own. It shows that
    // a change of the first form's parts does not reach parts of the same name elsewhere.
    ZCMapObjeto *formulario = nullptr, *control = nullptr, *total = nullptr, *conexion = nullptr, *ajeno = nullptr;
};

ZCMapObjeto* TestAnalisis::Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* o = en->NewObjeto(kind);
    o->SetIdentificadorOnly(Id(id), false);
    return o;
}

// The bytes are compared within one run and not kept, so the stream can have the default version.
QByteArray TestAnalisis::Bytes(const ZCMapObjeto* o)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    o->SaveBinary(s);
    return bytes;
}

// Turns the tree of errors into lines of identifier, number of the property and text, such as
// "LUPA -1 sin tabla", where -1 stands in the place of a property. Tests can then compare whole
// lists or filter them by a part of the message.
QStringList TestAnalisis::Errores(const ZCMapObjeto* o)
{
    ZCMapErrorInfo info(o->GetTipo(), o->GetIdentificador(), nullptr);
    o->GetErrores(&info);
    QStringList textos;
    // A std::function, because a lambda held in an auto variable cannot call itself by name.
    std::function<void(const ZCMapErrorInfo&)> recorre = [&](const ZCMapErrorInfo& nodo) {
        for (const auto& error : nodo.GetErroresPropiedades())
            textos.append(
                QStringLiteral("%1 %2 %3").arg(nodo.GetIdentificador().GetTexto()).arg(error.first).arg(error.second));
        for (const ZCMapErrorInfo* sub : nodo.GetSubObjetos())
            recorre(*sub);
    };
    recorre(info);
    return textos;
}

void TestAnalisis::init()
{
    datos = GetEstibador()->NewCajaDatos();
    // The boxes get their names before anything refers to their objects, since a full ID such as
    // datos.zcd@CLIENTES contains the name of the box.
    datos->SetIdentificador(QStringLiteral("datos.zcd"));
    aplicacion = GetEstibador()->NewCajaAplicacion();
    aplicacion->SetIdentificador(QStringLiteral("app.zca"));
    // A failed check inside init makes Qt Test skip the test function, so no test runs on half a
    // solution.
    QVERIFY(aplicacion->AddCajaHeredada(datos));

    tabla = Nuevo(datos, moTabla, "CLIENTES");
    nombre = Nuevo(tabla, moCampo, "NOMBRE");
    iva = Nuevo(datos, moConstante, "IVA");

    formulario = Nuevo(aplicacion, moFormulario, "FICHA");
    static_cast<ZCMapObjDeTabla*>(formulario)->SetIdTabla(tabla->GetFullID());
    total = Nuevo(formulario, moVariable, "TOTAL");
    control = Nuevo(formulario, moControl, "TEXTO");
    SetTipoControl(control, ctCajaDeTexto);
    // The formula names a field with a blank and small letters, a local variable and a constant of
    // the other box. The same three names stand between quotes, where a rename must leave them
    // alone.
    SetContenidoControl(control, ZCFormula(QStringLiteral("# nombre + TOTAL + ~datos.zcd@IVA + \"NOMBRE TOTAL IVA\"")));
    conexion = Nuevo(formulario, moEventoConnect, "CONEXION");
    // The event names its control by a text and not by a reference, so a rename has to be followed
    // there in another way.
    SetIDCompuestoControlEventoConnect(conexion, QStringLiteral("TEXTO"));
    ajeno = Nuevo(aplicacion, moFormulario, "AJENO");
    Nuevo(ajeno, moVariable, "TOTAL");
    SetContenidoControl(Nuevo(ajeno, moControl, "TEXTO"), ZCFormula(QStringLiteral("TOTAL")));
}

// One rename for each way of naming: field, local variable, constant, control and table. The blank
// behind # and the text between quotes have to survive the rewriting.
void TestAnalisis::aRenameIsFollowedEverywhere()
{
    QVERIFY(nombre->SetIdentificador(Id("TITULO"), false));
    QVERIFY(total->SetIdentificador(Id("SUMA"), false));
    QVERIFY(iva->SetIdentificador(Id("IMPUESTO"), false));
    QCOMPARE(GetContenidoControl(control).GetTexto(),
             QStringLiteral("# TITULO + SUMA + ~datos.zcd@IMPUESTO + \"NOMBRE TOTAL IVA\""));

    QVERIFY(control->SetIdentificador(Id("CAJA"), false));
    QCOMPARE(GetIDCompuestoControlEventoConnect(conexion), QStringLiteral("CAJA"));

    QVERIFY(tabla->SetIdentificador(Id("SOCIOS"), false));
    QCOMPARE(GetIdTablaAsociada(formulario).GetTexto(), QStringLiteral("datos.zcd@SOCIOS"));
}

void TestAnalisis::aRenameChangesNothingElse()
{
    // The whole stream of the other form is compared, so that a change in any stored part of it
    // would show.
    const QByteArray antes = Bytes(ajeno);
    QVERIFY(total->SetIdentificador(Id("SUMA"), false));
    QVERIFY(nombre->SetIdentificador(Id("TITULO"), false));
    QVERIFY(control->SetIdentificador(Id("CAJA"), false));
    QCOMPARE(Bytes(ajeno), antes);
}

namespace {

using Significados = QMap<QPair<const ZCMapObjeto*, int>, QList<const ZCMapObjeto*>>;

/// What each property names, read by the formula engine and the kinds' rules alone.
void LeeSignificados(const ZCContenedorMapObjetos* contenedor, Significados& significados)
{
    // Fills a map from object and property to the objects named there, going through the parts of
    // the container and then into theirs. A name that leads nowhere may add a null, and the order
    // is that of reading, so two maps are equal when each place still means the same objects in
    // the same order.
    for (EMITipoMapObjeto kind : contenedor->GetTiposSubcajas())
        for (const ZCMapObjeto* o : *contenedor->GetSubcaja(kind)) {
            for (int i = 0; i < o->GetNumeroPropiedades(); ++i) {
                // The entry is made even for a property that names nothing. The reference stays
                // good through the whole pass, since the map does not grow again until the next
                // property.
                QList<const ZCMapObjeto*>& nombrados = significados[{o, i}];
                nombrados.append(o->GetObjetoPropiedad(i));
                const EMITipoDeDato tipo = o->ResuelveTipoDeDatoPropiedad(i);
                if (tipo == tdControl)
                    nombrados += o->GetObjetoPrincipal()->GetObjetosSendaControl(o->Propiedad<QString>(i));
                QList<ZCFormula> formulas;
                // Read as text, because the parameter of an instruction may count as a formula
                // while it is stored as a QString; reading it as a ZCFormula would take it for the
                // wrong type.
                if (tipo == tdFormula)
                    formulas.append(ZCFormula(o->variantDataPropiedad(i).toString()));
                // Here the first of each pair is a field of the destination table and the second a
                // formula. Without that table the field counts as null, so losing the table shows
                // as a change of meaning.
                if (tipo == tdListaCampoFormula) {
                    ZCIdentificadorRef destino;
                    o->GetDestino(destino);
                    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, destino);
                    for (const auto& par : o->Propiedad<ZCListaCampoFormula>(i)) {
                        formulas.append(par.second);
                        nombrados.append(tabla ? tabla->GetObjeto(moCampo, par.first) : nullptr);
                    }
                }
                ZCIdentificadorRef tabla;
                o->GetTablaPropiedad(i, tabla);
                for (const ZCFormula& formula : qAsConst(formulas)) {
                    ZCCalculador calculador(o->GetObjetoPrincipal(), GetEstibador()->GetObjeto(moTabla, tabla));
                    QList<const ZCMapObjeto*> principales;
                    calculador.GetMainObjetosFormula(formula, principales);
                    nombrados += principales;
                    calculador.GetCamposFormula(formula, nombrados);
                    calculador.GetVariablesLocalesFormula(formula, nombrados);
                    // Extensions and functions of a DLL are not taken from the calculator but
                    // looked up from the routes and references of the compiled formula. The DLL of
                    // a function has to exist, as it is used at once.
                    for (const FormulaCompilada::Ruta& ruta : formula.GetCompilada().rutas)
                        if (!ruta.extension.IsEmpty())
                            nombrados.append(o->GetObjetoPrincipal()->GetObjeto(moFichaExtension, ruta.extension));
                    for (const FormulaCompilada::Referencia& referencia : formula.GetCompilada().referencias)
                        if (!referencia.funcion.IsEmpty())
                            nombrados.append(GetEstibador()
                                                 ->GetObjeto(moDll, referencia.ref)
                                                 ->GetObjeto(moDllFuncion, referencia.funcion));
                }
            }
            LeeSignificados(o, significados);
        }
}

/// A solution in which much has nearly the same name, and the formulas write it as people do.
class SolucionAlAzar
{
public:
    // The order matters, because Formula draws from what is already there: variables, constants,
    // the DLL function and the links between tables are made before the first formula is written.
    SolucionAlAzar(uint semilla, ZCMapCaja* datos, ZCMapCaja* aplicacion) : m_azar(semilla)
    {
        QList<ZCMapObjeto*> tablas;
        for (int t = 0; t < 3; ++t) {
            tablas.append(Nuevo(datos, moTabla));
            for (int c = 0; c < 4; ++c)
                Nuevo(tablas.last(), moCampo);
            // The second round makes the variable, the first and the third a constant, so a
            // formula finds at least one of each.
            Nuevo(datos, t == 1 ? moVariable : moConstante);
        }
        Nuevo(Nuevo(aplicacion, moDll), moDllFuncion);
        // The links are set when all tables exist, so the first field of a table can point to any
        // of the three, also to its own.
        for (ZCMapObjeto* tabla : qAsConst(tablas)) {
            ZCMapObjeto* puntero = tabla->GetSublista(moCampo)->first();
            puntero->SetDataPropiedadOnly(Campo_TipoEnlace, qint8(cpMaestro));
            puntero->SetDataPropiedadOnly(Campo_TablaEnlazada, Uno(tablas)->GetFullID());
        }
        // The first two rounds make forms, the other two lists with a destination table. A form
        // gets an extension, controls and an event; a list gets two pairs of field and formula,
        // which may name the same field.
        for (int f = 0; f < 4; ++f) {
            const bool esFormulario = f < 2;
            auto* o = static_cast<ZCMapObjDeTabla*>(Nuevo(aplicacion, esFormulario ? moFormulario : moTuboLista));
            o->SetIdTabla(Uno(tablas)->GetFullID());
            // Three variables come first, as a formula of this object may choose one of them.
            for (int v = 0; v < 3; ++v)
                Nuevo(o, moVariable);
            if (!esFormulario) {
                const ZCMapObjeto* destino = Uno(tablas);
                o->SetDataPropiedadOnly(TuboLista_TablaDestino, destino->GetFullID());
                o->SetDataPropiedadOnly(
                    TuboLista_ResolucionCamposEnDestino,
                    ZCListaCampoFormula{{Uno(*destino->GetSublista(moCampo))->GetIdentificador(), Formula(o)},
                                        {Uno(*destino->GetSublista(moCampo))->GetIdentificador(), Formula(o)}});
                continue;
            }
            // Made before the controls, because their formulas may go through this extension. It
            // follows the first field of the table, the one that is a link.
            Nuevo(o, moFichaExtension)
                ->SetDataPropiedadOnly(FichaExtension_CampoPuntero,
                                       GetTablaAsociada(o)->GetSublista(moCampo)->first()->GetIdentificador());
            for (int c = 0; c < 4; ++c) {
                ZCMapObjeto* control = Nuevo(o, moControl);
                SetTipoControl(control, ctCajaDeTexto);
                control->SetDataPropiedadOnly(Control_Contenido, Formula(o));
            }
            const ZCMapObjeto* observado = Uno(*o->GetSublista(moControl));
            Nuevo(o, moEventoConnect)
                ->SetDataPropiedadOnly(EventoConnect_Control, observado->GetIdentificador().GetTexto());
        }
        auto* proceso = static_cast<ZCMapObjDeTabla*>(Nuevo(aplicacion, moProceso));
        proceso->SetIdTabla(Uno(tablas)->GetFullID());
        proceso->SetDataPropiedadOnly(Proceso_Origen, qint8(odFicha));
        Nuevo(proceso, moVariable);
        // The three commands take their first parameter in different forms: the plain name of a
        // local variable, the plain name of a field, and the full ID of a global variable.
        for (EMIComandoInstruccion comando : {ciSetVariableLocal, ciModificarCampo, ciModificarVariableGlobal}) {
            ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion);
            SetComandoInstruccion(instruccion, comando);
            const ZCMapObjeto* tabla = GetTablaAsociada(proceso);
            SetParamInstruccion(instruccion, 1,
                                comando == ciSetVariableLocal
                                    ? Uno(proceso->GetSubcaja(moVariable)->values())->GetIdentificador().GetTexto()
                                : comando == ciModificarCampo
                                    ? Uno(*tabla->GetSublista(moCampo))->GetIdentificador().GetTexto()
                                    : Uno(datos->GetSubcaja(moVariable)->values())->GetFullID().GetTexto());
            SetParamInstruccion(instruccion, 2, Formula(proceso).GetTexto());
        }
    }

    void RenombraUno()
    {
        // The list holds plain pointers and is not told of deletions, so this must not be called
        // after an object of the solution has been deleted or moved.
        ZCMapObjeto* o = Uno(m_objetos);
        o->SetIdentificador(Nombre(), true);
    }

    const QList<ZCMapObjeto*>& GetObjetos() const { return m_objetos; }

private:
    // The list must have at least one item. The result is a copy, so a list made just for the call
    // will do.
    template<class Lista>
    typename Lista::value_type Uno(const Lista& lista)
    {
        return lista.at(m_azar.bounded(lista.size()));
    }

    // The names are near to each other on purpose: DATO begins several others, DATO_1 begins
    // DATO_12, and AÑO differs from ANO by one sign. A rewriting that compares just the beginning
    // of a name, or folds letters too far, would mix them up.
    Id Nombre()
    {
        return Id(
            Uno(QStringList{"DATO", "DATO_1", "DATO1", "DATO_12", "DA_TO", u8"AÑO", "ANO", u8"CAÑA_1", "TOTAL_DATO"}));
    }

    ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind)
    {
        // Each object that is made is also remembered, parts included, so that the tests can
        // rename or look for any of them.
        ZCMapObjeto* o = en->NewObjeto(kind);
        o->SetIdentificadorOnly(Nombre(), true);
        m_objetos.append(o);
        return o;
    }

    /// With blanks and small letters; names without a box may have accents as well.
    QString Escribe(QString nombre, bool acentos)
    {
        // Goes backwards so that an inserted blank does not move the letters still to come. It
        // stops behind the @, which leaves the name of the box as it is; without an @ the search
        // gives -1 and the first letter takes part too. DATO_1 may come out as "DÁt O_1".
        for (int i = nombre.size() - 1; i > nombre.indexOf(QLatin1Char('@')); --i) {
            if (m_azar.bounded(3) == 0)
                nombre[i] = nombre.at(i).toLower();
            if (acentos && nombre.at(i) == QLatin1Char('A') && m_azar.bounded(4) == 0)
                nombre[i] = QChar(0xC1);
            if (m_azar.bounded(8) == 0)
                nombre.insert(i, QLatin1Char(' '));
        }
        return nombre;
    }

    // Writes a sum of one to three terms, as the upper bound 4 is not reached. The principal
    // object needs a table and a variable of its own, and the box of the table needs global
    // variables and constants.
    ZCFormula Formula(const ZCMapObjeto* principal)
    {
        const ZCMapObjeto* tabla = GetTablaAsociada(principal);
        const ZCMapCaja* datos = tabla->GetCaja();
        QStringList sumandos;
        for (int n = m_azar.bounded(1, 4); n; --n) {
            QString nombre;
            switch (m_azar.bounded(7)) {
            case 0:
                nombre = QLatin1Char('$') +
                         Escribe(Uno(datos->GetSubcaja(moVariable)->values())->GetFullID().GetTexto(), false);
                break;
            case 1:
                nombre = QLatin1Char('~') +
                         Escribe(Uno(datos->GetSubcaja(moConstante)->values())->GetFullID().GetTexto(), false);
                break;
            case 2:
                nombre = Escribe(Uno(principal->GetSubcaja(moVariable)->values())->GetIdentificador().GetTexto(), true);
                break;
            // A path through the link: the first field of the table, a point, and a field of the
            // table to which it leads.
            case 3: {
                const ZCMapObjeto* puntero = tabla->GetSublista(moCampo)->first();
                const ZCMapObjeto* otra = GetMapTablaEnlazada(puntero);
                nombre = QLatin1Char('#') + Escribe(puntero->GetIdentificador().GetTexto(), true) + QLatin1Char('.') +
                         Escribe(Uno(*otra->GetSublista(moCampo))->GetIdentificador().GetTexto(), true);
                break;
            }
            case 4: {
                const ZCMapObjeto* funcion =
                    principal->GetCaja()->GetSubcaja(moDll)->first()->GetSubcaja(moDllFuncion)->first();
                // Written exactly as it is, without blanks or small letters, unlike the other
                // terms.
                nombre = QStringLiteral("dll:") + funcion->GetFullID().GetTexto() + QStringLiteral("()");
                break;
            }
            case 5:
                // Lists and processes have no extensions; for them this case goes on to the
                // default and names a plain field.
                if (const ZCSubcaja* extensiones = principal->GetSubcaja(moFichaExtension)) {
                    const ZCMapObjeto* extension = extensiones->first();
                    nombre = QStringLiteral("##") + Escribe(extension->GetIdentificador().GetTexto(), true) +
                             QLatin1Char('.') +
                             Escribe(Uno(*GetTablaFichaExtension(extension)->GetSublista(moCampo))
                                         ->GetIdentificador()
                                         .GetTexto(),
                                     true);
                    break;
                }
                Q_FALLTHROUGH();
            default:
                nombre =
                    QLatin1Char('#') + Escribe(Uno(*tabla->GetSublista(moCampo))->GetIdentificador().GetTexto(), true);
            }
            sumandos.append(nombre);
        }
        return ZCFormula(sumandos.join(QStringLiteral(" + ")));
    }

    QRandomGenerator m_azar;
    QList<ZCMapObjeto*> m_objetos;
};

} // namespace

void TestAnalisis::aRenameChangesNoMeaning()
{
    // Twelve renames for each seed, and after each of them all is read again. The state is
    // compared with the first one and not with the one before, which works because a rename keeps
    // the object and so its address.
    for (const uint semilla : Semillas(40)) {
        ZCMapCaja* suyos = GetEstibador()->NewCajaDatos();
        ZCMapCaja* suya = GetEstibador()->NewCajaAplicacion();
        suya->AddCajaHeredada(suyos);
        SolucionAlAzar solucion(semilla, suyos, suya);
        Significados antes;
        LeeSignificados(suyos, antes);
        LeeSignificados(suya, antes);
        for (int n = 0; n < 12; ++n) {
            solucion.RenombraUno();
            Significados despues;
            LeeSignificados(suyos, despues);
            LeeSignificados(suya, despues);
            // A key that is no longer there gives an empty list and so counts as a difference,
            // unless it held none before.
            for (auto it = antes.cbegin(); it != antes.cend(); ++it)
                if (despues.value(it.key()) != it.value())
                    QFAIL(qPrintable(QStringLiteral("seed %1, rename %2: %3 %4 is now %5")
                                         .arg(semilla)
                                         .arg(n)
                                         .arg(it.key().first->GetFullID().GetTexto())
                                         .arg(it.key().second)
                                         .arg(it.key().first->variantDataPropiedad(it.key().second).toString())));
        }
        for (ZCMapCaja* caja : {suya, suyos}) {
            // Marked as unchanged before closing, as nothing of a random solution is to be kept;
            // the heir is closed before the box that it inherits.
            caja->SetUnModified();
            GetEstibador()->CerrarCaja(caja);
        }
    }
}

/// An object and its parts lie elsewhere now: what named the old ones has to name these.
static void Empareja(const ZCMapObjeto* viejo, const ZCMapObjeto* nuevo,
                     QHash<const ZCMapObjeto*, const ZCMapObjeto*>& sucesores)
{
    // Pairs by kind and identifier, from the object down through its parts. A part without a
    // counterpart gets no entry, which makes `sucesor` answer null for it and the comparison fail.
    sucesores[viejo] = nuevo;
    for (EMITipoMapObjeto kind : viejo->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *viejo->GetSubcaja(kind))
            if (const ZCMapObjeto* suyo = nuevo->GetObjeto(kind, sub->GetIdentificador()))
                Empareja(sub, suyo, sucesores);
}

void TestAnalisis::aMoveChangesNoMeaning()
{
    for (const uint semilla : Semillas(20)) {
        // Two data boxes and then two application boxes, so that the index `de ^ 1` below is the
        // other box of the same type: 0 and 1 change places, and so do 2 and 3.
        QList<ZCMapCaja*> cajas{GetEstibador()->NewCajaDatos(), GetEstibador()->NewCajaDatos(),
                                GetEstibador()->NewCajaAplicacion(), GetEstibador()->NewCajaAplicacion()};
        // Each box inherits the other three, so that a name can still be resolved wherever its
        // object goes.
        for (ZCMapCaja* caja : qAsConst(cajas))
            for (ZCMapCaja* otra : qAsConst(cajas))
                if (caja != otra)
                    caja->AddCajaHeredada(otra);
        const SolucionAlAzar solucion(semilla, cajas.at(0), cajas.at(2));
        QRandomGenerator azar(semilla);
        for (int n = 0; n < 6; ++n) {
            Significados antes, despues, esperados;
            for (const ZCMapCaja* caja : qAsConst(cajas))
                LeeSignificados(caja, antes);
            QList<const ZCMapObjeto*> objetos;
            const int de = azar.bounded(4);
            for (EMITipoMapObjeto kind : cajas.at(de)->GetTiposSubcajas())
                cajas.at(de)->GetObjetos(kind, objetos);
            // Just boxes 0 and 2 are filled at the start, so a round may meet an empty box and
            // then moves nothing.
            if (objetos.isEmpty())
                continue;
            auto* objeto = const_cast<ZCMapObjeto*>(objetos.at(azar.bounded(objetos.size())));
            // Taken before the move, for the message, because the old object must not be used
            // afterwards.
            const QString id = objeto->GetFullID().GetTexto();
            const ZCMapObjeto copia(*objeto); // with the same parts
            // The old parts are paired with the copy before the move and the copy with the new
            // parts after it. The copy is the bridge: it keeps the names of the parts when the old
            // ones may be gone, and the old addresses serve from then on just as keys.
            QHash<const ZCMapObjeto*, const ZCMapObjeto*> aCopia, aNuevo;
            Empareja(objeto, &copia, aCopia);
            const ZCMapObjeto* nuevo = GetEstibador()->MoverMapObjeto(objeto, cajas.at(de ^ 1));
            QVERIFY(nuevo);
            Empareja(&copia, nuevo, aNuevo);
            // An object outside the moved one has no entry and stands for itself.
            const auto sucesor = [&](const ZCMapObjeto* o) {
                return aCopia.contains(o) ? aNuevo.value(aCopia.value(o)) : o;
            };
            // What is expected is the old reading with moved objects replaced on both sides: those
            // that name and those that are named.
            for (auto it = antes.cbegin(); it != antes.cend(); ++it) {
                QList<const ZCMapObjeto*>& nombrados = esperados[{sucesor(it.key().first), it.key().second}];
                for (const ZCMapObjeto* o : it.value())
                    nombrados.append(sucesor(o));
            }
            for (const ZCMapCaja* caja : qAsConst(cajas))
                LeeSignificados(caja, despues);
            for (auto it = esperados.cbegin(); it != esperados.cend(); ++it)
                if (despues.value(it.key()) != it.value())
                    QFAIL(qPrintable(QStringLiteral("seed %1, move %2 of %3: %4 %5 is now %6")
                                         .arg(semilla)
                                         .arg(n)
                                         .arg(id, it.key().first->GetFullID().GetTexto())
                                         .arg(it.key().second)
                                         .arg(it.key().first->variantDataPropiedad(it.key().second).toString())));
        }
        for (ZCMapCaja* caja : qAsConst(cajas)) {
            caja->SetUnModified();
            GetEstibador()->CerrarCaja(caja);
        }
    }
}

void TestAnalisis::referencesChangeAllAtOnce()
{
    const auto ref = [](const char* texto) {
        ZCIdentificadorRef referencia;
        referencia.SetID(texto);
        return referencia;
    };
    // The changes overlap: IVA becomes RECARGO while RECARGO becomes the IVA of another box, and
    // the two tables change places. Done one after another, both constants would end as
    // otra.zcd@IVA and the table would come back to CLIENTES.
    SetContenidoControl(control, ZCFormula(QStringLiteral("~datos.zcd@IVA + ~datos.zcd@RECARGO + \"@IVA\"")));
    QVERIFY(CambiaReferencias(formulario, {{{moConstante, ref("datos.zcd@IVA")}, ref("datos.zcd@RECARGO")},
                                           {{moConstante, ref("datos.zcd@RECARGO")}, ref("otra.zcd@IVA")},
                                           {{moTabla, ref("datos.zcd@CLIENTES")}, ref("datos.zcd@SOCIOS")},
                                           {{moTabla, ref("datos.zcd@SOCIOS")}, ref("datos.zcd@CLIENTES")}}));
    QCOMPARE(GetContenidoControl(control).GetTexto(), QStringLiteral("~datos.zcd@RECARGO + ~otra.zcd@IVA + \"@IVA\""));
    QCOMPARE(GetIdTablaAsociada(formulario), ref("datos.zcd@SOCIOS"));
    // The answer tells whether something was changed; this form names no such table.
    QVERIFY(!CambiaReferencias(ajeno, {{{moTabla, ref("datos.zcd@CLIENTES")}, ref("datos.zcd@SOCIOS")}}));
}

void TestAnalisis::fieldFormsFollowTheTable()
{
    ZCIdentificadorRef campo;
    // A field is named by its table and its own name behind a point. The form names it as #NOMBRE
    // alone, so the change has to find it through the table of the form.
    QVERIFY(campo.SetID("datos.zcd@CLIENTES.NOMBRE"));
    QVERIFY(GetEstibador()->OnChangeIDCampo(campo, Id("TITULO")));
    QVERIFY(GetContenidoControl(control).GetTexto().startsWith(QStringLiteral("# TITULO + TOTAL")));
    // The second time no formula has the old name any more, and the answer is false.
    QVERIFY(!GetEstibador()->OnChangeIDCampo(campo, Id("TITULO")));
}

void TestAnalisis::aBoxWithoutLockKeepsItsTexts()
{
    // Without the lock a text that would have to change makes the call throw a const char*, and
    // the form must be byte for byte what it was. The other form does not use the field, so there
    // the call just answers false.
    aplicacion->SetBloqueada(false);
    const QByteArray antes = Bytes(formulario);
    bool negado = false;
    try {
        formulario->OnChangeIDMapObjeto(nombre, Id("TITULO"));
    } catch (const char*) {
        negado = true;
    }
    QVERIFY(negado);
    QCOMPARE(Bytes(formulario), antes);
    QVERIFY(!ajeno->OnChangeIDMapObjeto(nombre, Id("TITULO")));
    aplicacion->SetBloqueada(true);
}

void TestAnalisis::usesAreFoundWithTheirPlaces()
{
    // Gives each use as the name of the object that holds it and the number of the property, so a
    // use reported twice or at another place changes the text.
    const auto sitios = [this](const ZCMapObjeto* usado) {
        QStringList textos;
        ZCIdentificadorTotalConUsos usos;
        formulario->UsasElObjeto(usado, usos);
        for (const ZCInspectorUsoItem& uso : qAsConst(usos.usos))
            textos.append(QStringLiteral("%1:%2").arg(uso.objeto->GetIdentificador().GetTexto()).arg(uso.propiedad));
        return textos.join(QLatin1Char(' '));
    };
    const QString contenido = QStringLiteral("TEXTO:%1").arg(Control_Contenido);
    QCOMPARE(sitios(nombre), contenido);
    QCOMPARE(sitios(total), contenido);
    QCOMPARE(sitios(iva), contenido);
    QCOMPARE(sitios(control), QStringLiteral("CONEXION:0"));
    QVERIFY(formulario->UsasElObjeto(nombre) && !ajeno->UsasElObjeto(nombre) && !ajeno->UsasElObjeto(total));

    QList<ZCIdentificadorTotal> usuarios;
    // The same question asked of a box by kind and ID: the form uses the table through its
    // association and is reported once.
    GetEstibador()
        ->GetCaja(QStringLiteral("app.zca"))
        ->GetObjetosQueLoUsan(ZCIdentificadorTotal(moTabla, tabla->GetFullID()), usuarios);
    QCOMPARE(usuarios, QList<ZCIdentificadorTotal>{ZCIdentificadorTotal(moFormulario, formulario->GetFullID())});
}

/// The places that name an object are those at which it is missed when it is gone, however often one asks.
void TestAnalisis::everyUseIsFoundAndMissed()
{
    using Sitios = QMap<QString, bool>; // and whether the place is checked
    // The key joins the full ID and the property, because the places must still be comparable when
    // the used object has been deleted.
    const auto apunta = [](Sitios& sitios, const ZCMapObjeto* o, int propiedad) {
        sitios[QStringLiteral("%1 %2").arg(o->GetFullID().GetTexto()).arg(propiedad)] = o->IsEnablePropiedad(propiedad);
    };
    int echadosEnFalta = 0;
    for (const uint semilla : Semillas(20)) {
        ZCMapCaja* suyos = GetEstibador()->NewCajaDatos();
        ZCMapCaja* suya = GetEstibador()->NewCajaAplicacion();
        suya->AddCajaHeredada(suyos);
        const SolucionAlAzar solucion(semilla, suyos, suya);
        Significados significados;
        LeeSignificados(suyos, significados);
        LeeSignificados(suya, significados);
        // Visits the main objects alone; UsasElObjeto and GetErrores go into the parts themselves.
        const auto enTodos = [&](auto hace) {
            for (const ZCMapCaja* caja : {suyos, suya})
                for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
                    for (ZCMapObjeto* o : *caja->GetSubcaja(kind))
                        hace(o);
        };
        Sitios usos;
        ZCMapObjeto* usado = nullptr;
        for (ZCMapObjeto* objeto : solucion.GetObjetos()) {
            // Three lists for one object: where the formula engine says it is named, where the
            // search for uses finds it, and the same search again. The second search guards
            // against an answer that depends on what has been asked before.
            Sitios leidos, hallados, otraVez;
            for (auto it = significados.cbegin(); it != significados.cend(); ++it)
                if (it.value().contains(objeto))
                    apunta(leidos, it.key().first, it.key().second);
            for (Sitios* busqueda : {&hallados, &otraVez})
                enTodos([&](ZCMapObjeto* o) {
                    ZCIdentificadorTotalConUsos suyos;
                    o->UsasElObjeto(objeto, suyos);
                    for (const ZCInspectorUsoItem& uso : qAsConst(suyos.usos))
                        apunta(*busqueda, uso.objeto, uso.propiedad);
                });
            QVERIFY2(hallados == leidos,
                     qPrintable(QStringLiteral("seed %1, %2: found %3, read %4")
                                    .arg(semilla)
                                    .arg(objeto->GetFullID().GetTexto(), QStringList(hallados.keys()).join(", "),
                                         QStringList(leidos.keys()).join(", "))));
            QVERIFY(otraVez == hallados);
            // Keeps the object with the most uses for the deletion below. The comparison also
            // takes equality, so there is an object to delete even if none is used anywhere.
            if (hallados.size() >= usos.size()) {
                usos = hallados;
                usado = objeto;
            }
        }
        // Read before the deletion, since the object is gone afterwards.
        const QString suID = usado->GetFullID().GetTexto();
        QVERIFY(usado->GetContenedor()->DeleteObjeto(usado));
        // The errors are gathered twice as well; both rounds have to name the same places.
        Sitios errores[2];
        for (Sitios& vez : errores)
            enTodos([&](ZCMapObjeto* o) {
                ZCMapErrorInfo info(o->GetTipo(), o->GetIdentificador(), nullptr);
                o->GetErrores(&info);
                std::function<void(const ZCMapErrorInfo&, const QString&)> recorre = [&](const ZCMapErrorInfo& nodo,
                                                                                         const QString& id) {
                    for (const auto& error : nodo.GetErroresPropiedades())
                        vez[QStringLiteral("%1 %2").arg(id).arg(error.first)] = true;
                    for (const ZCMapErrorInfo* sub : nodo.GetSubObjetos())
                        recorre(*sub, id + QLatin1Char('.') + sub->GetIdentificador().GetTexto());
                };
                recorre(info, o->GetFullID().GetTexto());
            });
        // Just the places that were enabled count, as a switched-off one is not checked. Those
        // that begin with the ID of the deleted object are left out too, as they went with it.
        // Other errors may be present, the random solution is not meant to be free of them.
        for (const QString& uso : usos.keys(true))
            QVERIFY2(uso.startsWith(suID) || errores[0].contains(uso),
                     qPrintable(QStringLiteral("seed %1: %2 does not miss %3").arg(semilla).arg(uso, suID)));
        QVERIFY(errores[0] == errores[1]);
        echadosEnFalta += usos.keys(true).size();
        for (ZCMapCaja* caja : {suya, suyos}) {
            caja->SetUnModified();
            GetEstibador()->CerrarCaja(caja);
        }
    }
    // Guards against a test that passes because no use was left to be missed.
    QVERIFY(echadosEnFalta > 20);
}

/// An object of the kind where one may lie, in the first of the boxes that takes it.
static ZCMapObjeto* NuevoEnSuSitio(EMITipoMapObjeto kind, ZCMapCaja* una, ZCMapCaja* otra)
{
    // A main object goes into the first box if that takes its kind and otherwise into the second.
    // For a part, a parent of a suitable kind is made first in the same way, up to a main object.
    // The kind itself is passed over as a parent, because one that may lie in its own kind would
    // recurse without end. Null means that no kind takes it.
    if (ZCMapObjeto::EsMainObjeto(kind))
        return (una->EsTipoValidoParaContenerlo(kind) ? una : otra)->NewObjeto(kind);
    for (const ZCMapInfo* padre : _apMapinfoObjetos)
        if (padre->kind != kind && ZCMapObjeto::EsSubObjetoDelObjeto(padre->kind, kind))
            return NuevoEnSuSitio(padre->kind, una, otra)->NewObjeto(kind);
    return nullptr;
}

/// Whether the object names another one at that place alone, also when that has another name or lies in another box.
static bool Sigue(const ZCMapObjeto* objeto, int propiedad, ZCMapObjeto* nombrado)
{
    // Exactly one use, and at this property: a second place would mean that the search also counts
    // something that does not name the object. The lambda reads `nombrado` by reference and so
    // sees the new object after the move.
    const auto usa = [&] {
        ZCIdentificadorTotalConUsos usos;
        objeto->UsasElObjeto(nombrado, usos);
        return usos.usos.size() == 1 && usos.usos.first().propiedad == propiedad;
    };
    if (!usa() || !nombrado->SetIdentificador(Id("OTRO"), true) || !usa())
        return false;
    // A part has no box of its own to go to, so for it the rename is the whole test.
    if (nombrado->GetObjetoPadre())
        return true;
    // The new box has the type of the old one. One branch needs the cast because the two calls
    // return pointers to different classes.
    ZCMapCaja* otra = nombrado->GetCaja()->GetTipo() == ZCMapCaja::cajaDatos
                          ? static_cast<ZCMapCaja*>(GetEstibador()->NewCajaDatos())
                          : GetEstibador()->NewCajaAplicacion();
    // From here on only the returned pointer counts; null means that the move failed and makes the
    // answer false.
    nombrado = GetEstibador()->MoverMapObjeto(nombrado, otra);
    const bool sigue = nombrado && usa();
    otra->SetUnModified();
    GetEstibador()->CerrarCaja(otra);
    return sigue;
}

/// Each property of each kind that can name a main object, or hold a formula.
void TestAnalisis::everyPropertyFollowsAndIsFound()
{
    int vistas = 0;
    for (const ZCMapInfo* kind : _apMapinfoObjetos)
        for (int i = 0; i < kind->numPropiedades; ++i) {
            const ZCMapPropiedad& propiedad = kind->propiedades[i];
            // References name an object directly, formulas by their text. Calculated properties,
            // kinds that are made automatically and the remaining types of data have nothing to
            // follow and are passed over.
            const bool esReferencia = propiedad.tipo == tdReferencia || propiedad.tipo == tdReferenciaTotal;
            if (propiedad.editor == teCalculada || ZCMapObjeto::EsObjetoAuto(kind->kind) ||
                (!esReferencia && propiedad.tipo != tdFormula && propiedad.tipo != tdListaFormulas &&
                 propiedad.tipo != tdListaCampoFormula))
                continue;
            ZCMapObjeto* objeto = NuevoEnSuSitio(kind->kind, aplicacion, datos);
            // What is to be named depends on the property: a constant inside a formula, the
            // declared kind for a reference, and a form where the reference carries its kind with
            // it.
            const EMITipoMapObjeto suyo = !esReferencia                    ? moConstante
                                          : propiedad.tipo == tdReferencia ? propiedad.kind
                                                                           : moFormulario;
            ZCMapObjeto* nombrado = NuevoEnSuSitio(suyo, objeto->GetCaja(), datos);
            const ZCFormula formula("1+~" + nombrado->GetFullID().GetTexto());
            // Written straight into the data, so no rule of the kind can refuse or alter the
            // value. The cast has to fit the type in the table of properties.
            void* dato = objeto->GetDataPropiedad(i);
            switch (propiedad.tipo) {
            case tdReferencia: *static_cast<ZCIdentificadorRef*>(dato) = nombrado->GetFullID(); break;
            case tdReferenciaTotal:
                *static_cast<ZCIdentificadorTotal*>(dato) = ZCIdentificadorTotal(suyo, nombrado->GetFullID());
                break;
            case tdFormula: *static_cast<ZCFormula*>(dato) = formula; break;
            case tdListaFormulas: *static_cast<QList<ZCFormula>*>(dato) = {formula}; break;
            default: *static_cast<ZCListaCampoFormula*>(dato) = {{Id("X"), formula}}; break;
            }
            QVERIFY2(Sigue(objeto, i, nombrado),
                     qPrintable(QStringLiteral("%1, %2").arg(kind->singular, propiedad.nombre)));
            ++vistas;
        }
    // Guards the filter above: if it passed over too much, the test would succeed without having
    // looked.
    QVERIFY(vistas > 250);
}

/// The same for what each command takes.
void TestAnalisis::everyParameterFollowsAndIsFound()
{
    int vistos = 0;
    for (int comando = 0; comando < ciNumeroDeComandos; ++comando) {
        ZCMapObjeto* proceso = aplicacion->NewObjeto(moProceso);
        ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion);
        SetComandoInstruccion(instruccion, EMIComandoInstruccion(comando));
        // The first parameter is property 1, so the same number serves for the parameter and for
        // the property.
        for (int i = 1; i <= GetNumeroParametrosComandoInstruccion(instruccion); ++i) {
            const EMITipoDeDato tipo = instruccion->ResuelveTipoDeDatoPropiedad(i);
            const bool enFormula = tipo == tdFormula || tipo == tdListaFormulas;
            const EMITipoMapObjeto suyo = enFormula                   ? moConstante
                                          : tipo == tdReferenciaTotal ? moFormulario
                                                                      : instruccion->ResuelveTipoMapObjetoPropiedad(i);
            // Left out are parameters that name no object, types behind the formulas in the order
            // of the enumeration, and plain identifiers of anything but a variable.
            if (suyo == moNinguno || tipo > tdListaFormulas || (tipo == tdIdentificador && suyo != moVariable))
                continue;
            // A plain identifier is sought among the variables of the process itself; everything
            // else is made where its kind may lie.
            ZCMapObjeto* nombrado =
                tipo == tdIdentificador ? proceso->NewObjeto(suyo) : NuevoEnSuSitio(suyo, aplicacion, datos);
            QString texto = nombrado->GetFullID().GetTexto();
            // In a list of formulas the constant stands in the second one, so a search that read
            // the first alone would fail.
            if (enFormula)
                texto.prepend(tipo == tdFormula ? "1+~" : "1,2+~");
            else if (tipo == tdIdentificador)
                texto = nombrado->GetIdentificador().GetTexto();
            else if (tipo == tdReferenciaTotal)
                ZCIdentificadorTotal(suyo, nombrado->GetFullID()).GetIDCompuesto(texto);
            *static_cast<QString*>(instruccion->GetDataPropiedad(i)) = texto;
            if (tipo == tdIdentificador && instruccion->GetObjetoPropiedad(i) != nombrado)
                continue; // a variable of another object
            QVERIFY2(Sigue(instruccion, i, nombrado), qPrintable(QStringLiteral("%1, %2").arg(comando).arg(i)));
            // Emptied so that the next parameter is tested without this one.
            instruccion->ClearDataPropiedad(i);
            ++vistos;
        }
    }
    QVERIFY(vistos > 400);
}

void TestAnalisis::searchFindsPlaces()
{
    ZCFoundMapObjetos hallados;
    // Small letters find CLIENTES, and the hit is the form, at the place that stands for its table
    // and not for a property.
    aplicacion->GetObjetosByContent(QStringLiteral("clientes"), hallados, Qt::CaseInsensitive);
    QCOMPARE(hallados.GetItems().size(), 1);
    QVERIFY(hallados.GetItems().first()->objeto == formulario);
    QCOMPARE(hallados.GetItems().first()->sitios, QList<int>{ZCFoundMOItem::sitioTabla});

    // A search adds to what the list already holds, so it is emptied first. TEXTO is then found as
    // the identifier of the control and as the value of property 0 of the event.
    hallados.clear();
    formulario->GetObjetosByContent(QStringLiteral("TEXTO"), hallados, Qt::CaseSensitive);
    QCOMPARE(hallados.find(control)->sitios, QList<int>{ZCFoundMOItem::sitioIdentificador});
    QCOMPARE(hallados.find(conexion)->sitios, QList<int>{0});
}

void TestAnalisis::searchFindsEveryText()
{
    for (const ZCMapInfo* kind : _apMapinfoObjetos) {
        // An object without a container is enough here, as the search reads just its own values.
        ZCMapObjDeTabla objeto(nullptr, kind->kind); // also where none is needed
        Rellena(&objeto);
        for (int i = 0; i < kind->numPropiedades; ++i) {
            const EMITipoDeDato tipo = kind->propiedades[i].tipo;
            const bool esTexto = tipo <= tdListaFormulas || (tipo >= tdParametro && tipo <= tdListaCampoFormula);
            if (!esTexto || kind->propiedades[i].editor == teCalculada)
                continue;
            ZCFoundMapObjetos hallados;
            // Rellena with its default seed 1 gives property i the number 100 + i + 1, so
            // VALOR_101 belongs to property 0. The text is sought in small letters and must turn
            // up at that property alone.
            objeto.GetObjetosByContent(QStringLiteral("valor_%1").arg(101 + i), hallados, Qt::CaseInsensitive);
            QVERIFY2(hallados.GetItems().size() == 1, kind->propiedades[i].nombre);
            QCOMPARE(hallados.GetItems().first()->sitios, QList<int>{i});
        }
    }
}

void TestAnalisis::validationNamesWhatIsMissing()
{
    QCOMPARE(Errores(control), QStringList());
    // NOMBRES does not exist, though NOMBRE does; the message has to say which name failed and in
    // which property.
    SetContenidoControl(control, ZCFormula(QStringLiteral("#NOMBRES")));
    QCOMPARE(Errores(control),
             QStringList{QStringLiteral("TEXTO %1 Error: Campo inexistente NOMBRES").arg(Control_Contenido)});

    ZCMapObjeto* vacia = Nuevo(datos, moTabla, "VACIA");
    QCOMPARE(Errores(vacia), QStringList{QStringLiteral("VACIA %1 Ninguno").arg(Tabla_NumeroCampos)});

    static_cast<ZCMapObjDeTabla*>(ajeno)->SetIdTabla(ZCIdentificadorRef());
    ZCMapObjeto* lupa = Nuevo(aplicacion, moLupa, "LUPA");
    QVERIFY(Errores(lupa).contains(QStringLiteral("LUPA -1 sin tabla")));
    // With a table the search tool is judged by its form, which is of CLIENTES while the tool is
    // of VACIA.
    static_cast<ZCMapObjDeTabla*>(lupa)->SetIdTabla(vacia->GetFullID());
    SetFormularioLupa(lupa, formulario->GetFullID());
    QVERIFY(Errores(lupa).contains(QStringLiteral("LUPA 0 No pertenece a la misma tabla que la lupa")));

    // What is switched off is not checked, and a clean object leaves no node behind.
    ZCMapObjeto* proceso = Nuevo(aplicacion, moProceso, "PROCESO");
    ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(instruccion, ciMensaje);
    SetParamInstruccion(instruccion, 1, QStringLiteral("#NADA+"));
    // Kept now, because the next step switches the instruction off and with it the error.
    const bool conError = !Errores(proceso).isEmpty();
    SetDesactivadaInstruccion(instruccion, true);
    QVERIFY(conError && Errores(proceso).isEmpty());

    // What would do nothing: a condition that is not there, an output that the process has no longer.
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    for (const EMIComandoInstruccion comando : {ciIf, ciElseIf, ciFor}) {
        SetComandoInstruccion(linea, comando);
        const QString falta = comando == ciFor ? QStringLiteral("Variable inexistente") : QStringLiteral("Sin fórmula");
        QVERIFY(Errores(proceso).join('|').contains(falta));
    }
    // Origin and destination are lists of the same table, so adding to the output makes sense and
    // nothing is reported. With another destination table the same line has no effect, and that is
    // said once.
    static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(tabla->GetFullID());
    SetTipoOrigenProceso(proceso, odLista);
    SetTipoDestinoProceso(proceso, odLista);
    SetTablaDestinoProceso(proceso, tabla->GetFullID());
    SetComandoInstruccion(linea, ciAddListaSalida);
    QCOMPARE(Errores(proceso), QStringList());
    SetTablaDestinoProceso(proceso, vacia->GetFullID());
    QCOMPARE(Errores(proceso).filter(QStringLiteral("Aquí no hace nada")).size(), 1);
}

// The macro needs just the class declared above, so main can stand ahead of the methods that
// follow.
QTEST_MAIN(TestAnalisis)
/// What people see of an amount is rounded, what a total takes of it is cut.
void TestAnalisis::anEditorSuitsItsField_data()
{
    // Each row gives the type of the field, the same editor in its three forms (control, column,
    // advanced column), and whether that editor suits the field. A moment accepts an editor of
    // hours, and a date can be typed as text, but a text field does not take the editor of
    // numbers.
    QTest::addColumn<int>("campo");
    QTest::addColumn<int>("enFormulario");
    QTest::addColumn<int>("enLista");
    QTest::addColumn<int>("enListaAvanzada");
    QTest::addColumn<bool>("vale");
    QTest::newRow("a number in a text") << int(tcAlfa256) << int(ctEdicionNumerica) << int(edcNumerico)
                                        << int(edtNumeric) << false;
    QTest::newRow("a number in a date") << int(tcFecha) << int(ctEdicionNumerica) << int(edcNumerico) << int(edtNumeric)
                                        << false;
    QTest::newRow("a number") << int(tcNumerico) << int(ctEdicionNumerica) << int(edcNumerico) << int(edtNumeric)
                              << true;
    QTest::newRow("a date in a number") << int(tcNumerico) << int(ctEdicionFecha) << int(edcFecha) << int(edtDate)
                                        << false;
    QTest::newRow("a moment in a text") << int(tcAlfa40) << int(ctEdicionFechaHora) << int(edcFechaHora)
                                        << int(edtDateTime) << false;
    QTest::newRow("an hour in a date") << int(tcFecha) << int(ctEdicionHora) << int(edcHora) << int(edtTime) << false;
    QTest::newRow("an hour of a moment") << int(tcTiempo) << int(ctEdicionHora) << int(edcHora) << int(edtTime) << true;
    QTest::newRow("a date as text") << int(tcFecha) << int(ctEdicionAlfabetica) << int(edcAlfabetico) << int(edtString)
                                    << true;
}

/// Its type may have changed since the form was made.
void TestAnalisis::anEditorSuitsItsField()
{
    QFETCH(int, campo);
    QFETCH(int, enFormulario);
    QFETCH(int, enLista);
    QFETCH(int, enListaAvanzada);
    QFETCH(bool, vale);
    // The field is changed first and the editors are made afterwards; the check looks at the
    // present type, so the order does not matter for the result.
    SetTipoCampo(nombre, EMITipoCampo(campo));
    ZCMapObjeto* editor = Nuevo(formulario, moControl, "EDITOR");
    SetTipoControl(editor, EMITipoControl(enFormulario));
    SetContenidoControl(editor, ZCFormula(QStringLiteral("#NOMBRE")));
    ZCMapObjeto* rejilla = Nuevo(aplicacion, moRejilla, "LISTA");
    static_cast<ZCMapObjDeTabla*>(rejilla)->SetIdTabla(tabla->GetFullID());
    // The grid and its column are both made editable, because a column that only shows has no
    // editor to judge.
    SetEditableRejilla(rejilla, true);
    ZCMapObjeto* columna = Nuevo(rejilla, moColumna, "COLUMNA");
    SetEditableCuerpoColumna(columna, true);
    SetContenidoCuerpoColumna(columna, ZCFormula(QStringLiteral("#NOMBRE")));
    SetTipoEditorCuerpoColumna(columna, EMITipoEditorColumna(enLista));
    ZCMapObjeto* avanzada = Nuevo(aplicacion, moTitanGrid, "AVANZADA");
    static_cast<ZCMapObjDeTabla*>(avanzada)->SetIdTabla(tabla->GetFullID());
    ZCMapObjeto* otra = Nuevo(avanzada, moTitanCol, "COLUMNA");
    SetContenidoCuerpoTitanCol(otra, ZCFormula(QStringLiteral("#NOMBRE")));
    SetEditorTitanCol(otra, EMIEditorTitalCol(enListaAvanzada));
    // The three places share one rule, so the message has to appear in all of them or in none.
    for (const ZCMapObjeto* o : {editor, columna, otra})
        QCOMPARE(Errores(o).filter(QStringLiteral("NOMBRE guarda")).isEmpty(), vale);
}

void TestAnalisis::whatIsTypedBehindALinkCanBeFound()
{
    ZCMapObjeto* grupos = Nuevo(datos, moTabla, "GRUPOS");
    Nuevo(grupos, moCampo, "TITULO");
    ZCMapObjeto* grupo = Nuevo(tabla, moCampo, "GRUPO");
    // GRUPO links to the other table, so a title typed behind the link must lead to a record
    // there, and for that GRUPOS needs an index by TITULO.
    SetTipoCampoPuntero(grupo, cpMaestro);
    SetIDTablaEnlazada(grupo, grupos->GetFullID());
    ZCMapObjeto* editor = Nuevo(formulario, moControl, "EDITOR");
    SetTipoControl(editor, ctEdicionAlfabetica);
    SetContenidoControl(editor, ZCFormula(QStringLiteral("#GRUPO.TITULO")));
    ZCMapObjeto* rejilla = Nuevo(aplicacion, moRejilla, "LISTA");
    static_cast<ZCMapObjDeTabla*>(rejilla)->SetIdTabla(tabla->GetFullID());
    SetEditableRejilla(rejilla, true);
    ZCMapObjeto* columna = Nuevo(rejilla, moColumna, "COLUMNA");
    SetContenidoCuerpoColumna(columna, ZCFormula(QStringLiteral("#GRUPO.TITULO")));
    QVERIFY(Errores(columna).isEmpty()); // it only shows
    SetEditableCuerpoColumna(columna, true);
    for (const ZCMapObjeto* o : {editor, columna})
        QCOMPARE(Errores(o).filter(QStringLiteral("le falta un índice en")).size(), 1);
    // With this type of link what is typed would be written in the other table, so the complaint
    // changes from a missing index to that.
    SetTipoCampoPuntero(grupo, cpMaestroExtension);
    for (const ZCMapObjeto* o : {editor, columna})
        QCOMPARE(Errores(o).filter(QStringLiteral("se escribe en ")).size(), 1);
    SetTipoCampoPuntero(grupo, cpMaestro);
    // An index that has TITULO as its part satisfies both places, and no other error may remain.
    ZCMapObjeto* indice = Nuevo(grupos, moIndice, "POR_TITULO");
    SetCampoParte(Nuevo(indice, moParteIndice, "TITULO"), Id("TITULO"));
    for (const ZCMapObjeto* o : {editor, columna})
        QCOMPARE(Errores(o), QStringList());

    // Below its parent a record is found by any of its fields.
    CrearCampoCodigo(grupos, gclNo);
    ZCMapObjeto* clases = Nuevo(datos, moTabla, "CLASES");
    // CLASES is a table below GRUPOS. The link now leads there and the ID is typed, so the check
    // has to look at the indexes of this table.
    SetTipoTabla(clases, ttSubMaestro);
    SetIDTablaDatosPadre(clases, grupos->GetFullID());
    CrearCampoCodigo(clases, gclNo);
    SetIDTablaEnlazada(grupo, clases->GetFullID());
    SetContenidoControl(editor, ZCFormula(QStringLiteral("#GRUPO.ID")));
    SetContenidoCuerpoColumna(columna, ZCFormula(QStringLiteral("#GRUPO.ID")));
    // The first pass sees the error and then makes the index; the second finds the error gone.
    for (const int errores : {1, 0}) {
        for (const ZCMapObjeto* o : {editor, columna})
            QCOMPARE(Errores(o).filter(QStringLiteral("le falta un índice en")).size(), errores);
        CrearIndiceCodigo(clases);
    }
}

void TestAnalisis::whatRunsButDoesSomethingElseIsNamed()
{
    SetTipoCampo(Nuevo(tabla, moCampo, "SALE"), tcTiempo);
    SetTipoCampo(Nuevo(tabla, moCampo, "ANULADO"), tcFecha);
    // Puts a formula into the control and counts the warnings that it gives seconds.
    const auto formula = [this](const char* texto) {
        SetContenidoControl(control, ZCFormula(QString::fromUtf8(texto)));
        return Errores(control).filter(QStringLiteral("da segundos")).size();
    };
    // A moment less a date gives seconds, so a comparison with 30 or 7 looks like days. The
    // warning must also come with the sides exchanged, inside an if, and with now().
    for (const char* mal : {"#SALE-#ANULADO>30", "if(1, 0, 30 <= #SALE-#ANULADO)", "now()-#ANULADO<7"})
        QVERIFY2(formula(mal) == 1, mal);
    // No warning for 0, where the unit does not matter, nor for 28800, which is eight hours in
    // seconds. Dividing by 86400 or turning the moment into a date gives days, and so does one
    // date less another.
    for (const char* bien : {"#SALE-#ANULADO>0", "#SALE-#ANULADO>28800", "(#SALE-#ANULADO)/86400>30",
                             "toDate(#SALE)-#ANULADO>30", "#SALE-#SALE>30", "#ANULADO-today()>30"})
        QVERIFY2(formula(bien) == 0, bien);

    SetContenidoInicialCampo(nombre, ZCFormula(QStringLiteral("today()")));
    // The same initial value suits a date and a text; as a number it would be stored as something
    // that nobody reads as a date, so just the last type is named.
    for (const EMITipoCampo tipo : {tcFecha, tcAlfa256, tcNumerico}) {
        SetTipoCampo(nombre, tipo);
        QCOMPARE(Errores(nombre).filter(QStringLiteral("da una fecha")).size(), int(tipo == tcNumerico));
    }
    ZCMapObjeto* precio = Nuevo(tabla, moCampo, "PRECIO");
    SetTipoCampo(precio, tcNumerico);
    SetDecimalesCampo(precio, 2);
    // Decimals add up in a product: two prices with 2 give 4, too many for a field with 2 and
    // right for one with 4. A whole factor adds none, a division by 3 is never exact, and round
    // settles it. For a field without decimals the division is not reported.
    const struct
    {
        const char* inicial;
        int decimales, errores;
    } importes[] = {{"#PRECIO*#PRECIO", 2, 1}, {"#PRECIO/3", 2, 1},          {"#PRECIO*#PRECIO", 4, 0},
                    {"#PRECIO*2", 2, 0},       {"round(#PRECIO/3,2)", 2, 0}, {"#PRECIO/3", 0, 0}};
    for (const auto& importe : importes) {
        SetContenidoInicialCampo(nombre, ZCFormula(QLatin1String(importe.inicial)));
        SetDecimalesCampo(nombre, importe.decimales);
        QCOMPARE(Errores(nombre).filter(QStringLiteral("sin redondear")).size(), importe.errores);
    }

    // The server does not see what a client keeps in memory, unless it has set that itself.
    ZCMapObjeto* variable = Nuevo(datos, moVariable, "ALMACEN");
    SetPersistenciaVariable(variable, perMemoria);
    ZCMapObjeto* indice = Nuevo(tabla, moIndice, "DE_AQUI");
    // Asks whether the index complains that its condition depends on something the server does not
    // see.
    const auto seQueja = [&] { return !Errores(indice).filter(QStringLiteral("el servidor")).isEmpty(); };
    SetCondicionParaIndexar(indice, ZCFormula(QStringLiteral("$datos.zcd@ALMACEN")));
    QVERIFY(seQueja());
    // A trigger of the table that sets the variable is enough to end the complaint.
    ZCMapObjeto* linea = Nuevo(tabla, moTrigger, "AL_GUARDAR")->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciModificarVariableGlobal);
    SetParamInstruccion(linea, 1, variable->GetFullID().GetTexto());
    QVERIFY(!seQueja());

    // How long is what a formula gives? With no bytes all keys are the same.
    ZCMapObjeto* parte = Nuevo(indice, moParteIndice, "PARTE");
    SetModoParteIndice(parte, mpiFormula);
    // A part made from a formula takes its length from its own property and not from a field, so a
    // 0 there has to be reported.
    SetConversionParteIndice(parte, cpiNumero);
    for (const int longitud : {0, 2}) {
        parte->SetDataPropiedadOnly(ParteIndice_Longitud, quint16(longitud));
        QCOMPARE(Errores(indice).filter(QStringLiteral("no tiene longitud")).size(), int(!longitud));
    }
    // Neither has a field that became a computed one.
    ZCMapObjeto* dia = Nuevo(tabla, moCampo, "DIA");
    SetTipoCampo(dia, tcFecha);
    ZCMapObjeto* porDia = Nuevo(indice, moParteIndice, "POR_DIA");
    SetCampoParte(porDia, Id("DIA"));
    auto complejo = static_cast<ZCMapObjDeTabla*>(Nuevo(datos, moIndiceComplejo, "COMPLEJO"));
    complejo->SetIdTabla(tabla->GetFullID());
    SetCampoParteIndiceComplejo(Nuevo(complejo, moParteIndiceComplejo, "POR_DIA"), ZCFormula(QStringLiteral("#DIA")));
    // Both indexes are correct while DIA is stored. Once the field is computed there is nothing in
    // the record to index, and each of them has to say so.
    for (const EMITipoCampo tipo : {tcFecha, tcFormulaFecha}) {
        SetTipoCampo(dia, tipo);
        for (const ZCMapObjeto* cual : {indice, static_cast<ZCMapObjeto*>(complejo)})
            QCOMPARE(Errores(cual).filter(QStringLiteral("DIA se calcula")).size(), int(tipo == tcFormulaFecha));
    }
    // Taken away so that the checks that follow see the index with one part.
    indice->DeleteObjeto(porDia);

    // Who is deleted, or gets another code, finds those that name him by an index.
    ZCMapObjeto* dueno = Nuevo(tabla, moCampo, "DUENO");
    // The field links the table to itself, so deleting a record means finding the others that name
    // it as their owner.
    SetTipoCampoPuntero(dueno, cpMaestro);
    SetIDTablaEnlazada(dueno, tabla->GetFullID());
    SetModoParteIndice(parte, mpiCampoCompleto);
    SetCampoParte(parte, Id("DUENO"));
    const auto deja = [&] { return Errores(indice).filter(QStringLiteral("índice por DUENO, sin condición")).size(); };
    QCOMPARE(deja(), 1);
    // The index may leave out records without an owner, as none of them is ever sought by one. A
    // condition that also asks for #SALE leaves out records that do have an owner, so an index
    // without a condition is still missing.
    for (const auto& [condicion, faltan] : {std::pair{"not(#DUENO:isEmpty())", 0}, std::pair{"#DUENO&#SALE", 1}}) {
        SetCondicionParaIndexar(indice, ZCFormula(QString::fromUtf8(condicion)));
        QCOMPARE(deja(), faltan); // those without an owner are nobody's
    }
    // A second index by the owner, without a condition, serves the search, and the first one may
    // keep its condition.
    SetCampoParte(Nuevo(Nuevo(tabla, moIndice, "POR_DUENO"), moParteIndice, "DUENO"), Id("DUENO"));
    QCOMPARE(deja(), 0);
    ZCMapObjeto* pieza = Nuevo(tabla, moCampo, "PIEZA");
    SetTipoCampoPuntero(pieza, cpMaestro);
    SetIDTablaEnlazada(pieza, tabla->GetFullID());
    // The value of PIEZA is just complete together with DUENO, so an index that begins with PIEZA
    // alone is not enough. The second pass succeeds because an index with the complete field has
    // been made in between.
    SetIDCampoPadre(pieza, Id("DUENO"));
    SetCampoParte(parte, Id("PIEZA"));
    for (const int faltan : {1, 0}) {
        QCOMPARE(Errores(indice).filter(QStringLiteral("Ponga DUENO")).size(), faltan);
        CrearParteIndiceCampoCompleto(Nuevo(tabla, moIndice, "ENTERO"), pieza);
    }
}

void TestAnalisis::aTotalWantsRoundedAmounts_data()
{
    // The columns are the formula of the field IMPORTE, the formula that goes into the total, and
    // the end of the expected advice; an empty advice means that nothing is reported.
    QTest::addColumn<QString>("importe");
    QTest::addColumn<QString>("suma");
    QTest::addColumn<QString>("consejo");
    const auto fila = [](const char* importe, const char* suma, const char* consejo) {
        QTest::addRow("%s, %s", importe, suma) << importe << suma << QString::fromUtf8(consejo);
    };
    // Quantity and price have 2 decimals each, so the product has 4 while the total keeps 2. The
    // advice goes where the extra decimals arise: in the field IMPORTE if the total just takes
    // that, and "aquí" if the total's own formula makes them.
    fila("#CANTIDAD*#PRECIO", "#IMPORTE", "en la fórmula del campo IMPORTE: round(#CANTIDAD*#PRECIO,2)");
    fila("#CANTIDAD*#PRECIO", "if(#CANTIDAD,-#IMPORTE,0)", "del campo IMPORTE: round(#CANTIDAD*#PRECIO,2)");
    fila("#CANTIDAD*#PRECIO", "#OTRA.IMPORTE", "del campo OTRA.IMPORTE: round(#CANTIDAD*#PRECIO,2)");
    fila("round(#CANTIDAD*#PRECIO,2)", "#IMPORTE", "");
    fila("round(#CANTIDAD*#PRECIO,2)", "#IMPORTE*#CANTIDAD", "aquí: round(#IMPORTE*#CANTIDAD,2)");
    fila("#PRECIO", "#PRECIO/3", "aquí: round(#PRECIO/3,2)");
    fila("#PRECIO", "#OTRA.CANTIDAD*#PRECIO", "aquí: round(#OTRA.CANTIDAD*#PRECIO,2)");
    // Sums and whole factors add no decimals, so these two rows stay silent.
    fila("#PRECIO+#IMPORTE", "#IMPORTE", "");
    fila("#PRECIO", "#PRECIO*10+#IMPORTE", "");
}

void TestAnalisis::aTotalWantsRoundedAmounts()
{
    QFETCH(QString, importe);
    QFETCH(QString, suma);
    QFETCH(QString, consejo);
    ZCMapObjeto* lineas = Nuevo(datos, moTabla, "LINEAS");
    const auto numero = [](ZCMapObjeto* en, const char* id, int decimales) {
        ZCMapObjeto* campo = Nuevo(en, moCampo, id);
        SetTipoCampo(campo, tcNumerico);
        SetDecimalesCampo(campo, decimales);
        return campo;
    };
    const auto enlace = [lineas](const char* id, const ZCMapObjeto* a) {
        ZCMapObjeto* campo = Nuevo(lineas, moCampo, id);
        SetTipoCampoPuntero(campo, cpMaestro);
        SetIDTablaEnlazada(campo, a->GetFullID());
    };
    // The total can be negative, as one of the rows subtracts the amount.
    SetSignoCampo(numero(tabla, "SALDO", 2), true);
    numero(lineas, "CANTIDAD", 2);
    numero(lineas, "PRECIO", 2);
    enlace("CLIENTE", tabla);
    // The link of the table to itself lets a row reach the same fields through OTRA, which the
    // advice has to repeat in the name.
    enlace("OTRA", lineas);
    ZCMapObjeto* campo = Nuevo(lineas, moCampo, "IMPORTE");
    SetTipoCampo(campo, tcFormulaNumerica);
    SetFormulaCampo(campo, ZCFormula(importe));
    ZCMapObjeto* actualizacion = Nuevo(lineas, moActualizacion, "ACTUALIZA");
    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
    ZCMapObjeto* componente = Nuevo(actualizacion, moComponenteActualizacion, "COMPACT");
    SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(suma));

    const QStringList errores = Errores(componente).filter(QStringLiteral("decimales"));
    QCOMPARE(errores.size(), consejo.isEmpty() ? 0 : 1);
    QVERIFY2(consejo.isEmpty() || errores.first().endsWith(consejo), qPrintable(errores.join(QString())));
    // A value that replaces the total instead of being added has to fit as well, so the number of
    // complaints stays the same.
    SetModoComponenteActualizacion(componente, actValorAbsoluto); // which is cut as well
    QCOMPARE(Errores(componente).filter(QStringLiteral("sin redondear")).size(), errores.size());
}

/// A number stays one, also as a text, and what is joined to it is lost.
void TestAnalisis::aTextBehindANumberIsNamed()
{
    SetTipoCampo(Nuevo(tabla, moCampo, "CANTIDAD"), tcNumerico);
    ZCMapObjeto* campo = Nuevo(tabla, moCampo, "CALCULO");
    // The outcome does not depend on whether the field counts as text or as number. " kg" behind a
    // product is lost; toText makes the product a text first, and "2" can be read as a number and
    // is not lost.
    for (const EMITipoCampo tipo : {tcFormulaAlfabetica, tcFormulaNumerica})
        for (const auto& [formula, pierde] :
             {std::pair{"#CANTIDAD*2", false}, std::pair{"#CANTIDAD*2+\" kg\"", true},
              std::pair{"toText(#CANTIDAD*2)+\" kg\"", false}, std::pair{"#CANTIDAD+\"2\"", false}}) {
            SetTipoCampo(campo, tipo);
            SetFormulaCampo(campo, ZCFormula(QString::fromLatin1(formula)));
            QCOMPARE(Errores(campo).filter(QStringLiteral("se pierde")).size(), int(pierde));
        }
}

/// It would stay when the program is closed, and count again the next day.
void TestAnalisis::aTotalOfRecordsInMemoryIsNamed()
{
    ZCMapObjeto* lineas = Nuevo(datos, moTabla, "LINEAS");
    SetTipoCampo(Nuevo(tabla, moCampo, "SALDO"), tcNumerico);
    ZCMapObjeto* enlace = Nuevo(lineas, moCampo, "CLIENTE");
    SetTipoCampoPuntero(enlace, cpMaestro);
    SetIDTablaEnlazada(enlace, tabla->GetFullID());
    ZCMapObjeto* actualizacion = Nuevo(lineas, moActualizacion, "ACTUALIZA");
    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
    ZCMapObjeto* componente = Nuevo(actualizacion, moComponenteActualizacion, "COMPACT");
    SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("1")));
    // Of the four combinations one is wrong: lines that live in memory feeding a total on disk, as
    // the lines vanish and their share of the total remains.
    for (const EMIResidenciaTabla suyas : {rtDisco, rtMemoria})
        for (const EMIResidenciaTabla total : {rtDisco, rtMemoria}) {
            SetResidenciaTabla(lineas, suyas);
            SetResidenciaTabla(tabla, total);
            QCOMPARE(Errores(componente).filter(QStringLiteral("campo SALDO se queda")).size(),
                     int(suyas == rtMemoria && total == rtDisco));
        }
}

/// What a total or an index reads has to be in the record itself.
void TestAnalisis::whatChangesWithoutTheRecord_data()
{
    QTest::addColumn<QString>("formula");
    QTest::addColumn<QString>("enTotal"); // the name that is told, or nothing
    QTest::addColumn<QString>("enIndice");
    const auto fila = [](const char* formula, const char* enTotal, const char* enIndice) {
        QTest::newRow(formula) << formula << enTotal << enIndice;
    };
    // Other tables, the clock and global variables can change while the record stays the same. Its
    // own fields, constants and the names of a static table cannot, and age with a second date
    // does not look at today.
    fila("#UNIDADES", "", "");
    fila("#UNIDADES*#PIEZA.COSTE", "PIEZA.COSTE", "PIEZA.COSTE");
    fila("#VALOR", "PIEZA.COSTE", "PIEZA.COSTE"); // by a computed field
    fila("#TIPO.NAME=\"a\"", "", "");
    fila("age(#NACIDO)<14", "age()", "age()");
    fila("age(#NACIDO,#DIA)<14", "", "");
    fila("#DIA>=today()", "today()", "today()");
    fila("~datos.zcd@TARIFA*#UNIDADES", "TARIFA", "TARIFA");
    fila("~datos.zcd@IVA*#UNIDADES", "", "");
}

void TestAnalisis::whatChangesWithoutTheRecord()
{
    QFETCH(QString, formula);
    QFETCH(QString, enTotal);
    QFETCH(QString, enIndice);
    SetTipoVariable(Nuevo(datos, moVariable, "TARIFA"), tvNumerico);
    ZCMapObjeto* piezas = Nuevo(datos, moTabla, "PIEZAS");
    SetTipoCampo(Nuevo(piezas, moCampo, "COSTE"), tcNumerico);
    ZCMapObjeto* total = Nuevo(piezas, moCampo, "TOTAL");
    SetTipoCampo(total, tcNumerico);
    ZCMapObjeto* lineas = Nuevo(datos, moTabla, "LINEAS");
    for (const auto& [id, tipo] :
         {std::pair{"UNIDADES", tcNumerico}, std::pair{"NACIDO", tcFecha}, std::pair{"DIA", tcFecha},
          std::pair{"VALOR", tcFormulaNumerica}, std::pair{"ENTRA", tcTiempo}, std::pair{"SALE", tcTiempo},
          std::pair{"ABRE", tcHora}, std::pair{"CIERRA", tcHora}})
        SetTipoCampo(Nuevo(lineas, moCampo, id), tipo);
    // VALOR brings the cost of the other table in through a computed field. PIEZA is made further
    // down; the formula is kept as text and read when the errors are asked for.
    SetFormulaCampo(lineas->GetObjeto(moCampo, Id("VALOR")), ZCFormula(QStringLiteral("#UNIDADES*#PIEZA.COSTE")));
    ZCMapObjeto* pieza = Nuevo(lineas, moCampo, "PIEZA");
    SetTipoCampoPuntero(pieza, cpMaestro);
    SetIDTablaEnlazada(pieza, piezas->GetFullID());
    ZCMapObjeto* tipo = Nuevo(lineas, moCampo, "TIPO");
    SetTipoCampoPuntero(tipo, cpEstatica);
    SetIDTablaEstaticaEnlazada(tipo, Nuevo(datos, moTablaEstatica, "TIPOS")->GetFullID());
    ZCMapObjeto* actualizacion = Nuevo(lineas, moActualizacion, "ACTUALIZA");
    SetCampoEnlazadoActualizacion(actualizacion, Id("PIEZA"));
    ZCMapObjeto* componente = Nuevo(actualizacion, moComponenteActualizacion, "COMPACT");
    SetIDCampoComponenteActualizacion(componente, Id("TOTAL"));
    // The value is a plain 1, so that whatever is reported comes from the condition.
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("1")));
    SetCondicionComponenteActualizacion(componente, ZCFormula(formula));
    ZCMapObjeto* indice = Nuevo(lineas, moIndice, "INDICE");
    Nuevo(indice, moParteIndice, "PARTE")->SetDataPropiedad(ParteIndice_Campo, Id("UNIDADES"));
    SetCondicionParaIndexar(indice, ZCFormula(formula));

    // No name means no error at all. With a name there must be exactly one error and it has to
    // contain that name, so a second complaint fails the test too.
    const auto dice = [](const ZCMapObjeto* objeto, const QString& nombre) {
        const QStringList errores = Errores(objeto);
        return nombre.isEmpty() ? errores.isEmpty() : errores.size() == 1 && errores.first().contains(nombre);
    };
    QVERIFY2(dice(componente, enTotal), qPrintable(Errores(componente).join('\n')));
    QVERIFY2(dice(indice, enIndice), qPrintable(Errores(indice).join('\n')));

    if (enIndice.endsWith(QStringLiteral("()"))) { // which a complex one does not know either
        ZCMapObjeto* complejo = Nuevo(datos, moIndiceComplejo, "COMPLEJO");
        static_cast<ZCMapObjDeTabla*>(complejo)->SetIdTabla(lineas->GetFullID());
        SetTablaBusquedasIndiceComplejo(complejo, lineas->GetFullID());
        SetCondicionParaIndexarComplejo(complejo, ZCFormula(formula));
        QCOMPARE(Errores(complejo).filter(enIndice).size(), 1);
    }

    // Nor can a total without a sign give back what it has not.
    SetCondicionComponenteActualizacion(componente, ZCFormula());
    // A negated number can be below zero, and so can the minutes between two moments. Between two
    // hours the result is accepted without a sign.
    for (const auto& [menos, nombre] :
         {std::pair{"-#UNIDADES", "TOTAL"}, std::pair{"minutesBetween(#ENTRA,#SALE)", "TOTAL"},
          std::pair{"minutesBetween(#ABRE,#CIERRA)", ""}}) {
        SetFormulaValorComponenteActualizacion(componente, ZCFormula(QString(menos)));
        QVERIFY2(dice(componente, nombre), menos);
    }
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("-#UNIDADES")));
    // With a sign allowed the same negative value is accepted.
    SetSignoCampo(total, true);
    QVERIFY(dice(componente, {}));

    // An hour has no room for those of a week.
    SetTipoCampo(total, tcHora);
    QVERIFY(dice(componente, QStringLiteral("TOTAL")));

    // Days are added to a date; a date is kept.
    SetTipoCampo(total, tcFecha);
    QVERIFY(dice(componente, {}));
    // Adding a date to a date makes no sense, so the message points to the mode that replaces the
    // value, and with that mode the error goes.
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("date(2026,7,1)")));
    QVERIFY(dice(componente, QStringLiteral("Valor absoluto")));
    SetModoComponenteActualizacion(componente, actValorAbsoluto);
    QVERIFY(dice(componente, {}));
}

#include "tst_analisis.moc"

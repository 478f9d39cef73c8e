/*
 * Runs random cases of triggers, totals and codes on tables in memory, and checks that the list of
 * what decides a case names the properties and choices of the table model. A store hands adds,
 * changes and deletions to fichas of its own world, whose tables keep a journal of what stood
 * there before. A write that is refused goes back along that journal to where it began, and
 * Termina takes back or accepts the whole. One more test builds a fixed case in which a refusal
 * inside a trigger has to leave no trace.
 */
#include "CasosAlAzar.h"
#include "LoQueDecide.h"
#include "TablasDePrueba.h"

#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/MapInfo.h"
#include "core/process/EjecutaTrigger.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/BancoProcesos.h"
#include "tests/core/values/Semillas.h"

#include <QTest>

namespace {

/// Tables in memory with their triggers. What a refused write has done is taken back.
class MundoAlAzar : public MundoProcesos
{
public:
    std::unique_ptr<Tabla> NuevaTabla(const ZCMapObjeto* tabla) override
    {
        return std::make_unique<TablaAlAzar>(*this, tabla);
    }
    // Writes nest, as a trigger can write in its turn. The length of the journal marks where this
    // one began: with 3 entries before and 2 added by f, a refusal takes back those 2 and leaves
    // the 3 to the outer write. After success the entries stay, so that an outer refusal can still
    // take them back.
    bool Escribe(const std::function<bool()>& f) override
    {
        ZCTablaRegistros::GuardaLoEscrito();
        const size_t antes = m_diario.size();
        const bool bien = f();
        if (!bien) {
            Deshaz(antes);
            ZCTablaRegistros::TomaLoRepuesto();
        }
        return bien;
    }
    // Ends the whole operation. With deshace the tables go back to the last end; without it the
    // journal is just forgotten, and what it described can no longer be taken back.
    void Termina(bool deshace)
    {
        if (deshace)
            Deshaz(0);
        m_diario.clear();
    }

private:
    class TablaAlAzar : public Tabla
    {
    public:
        TablaAlAzar(MundoAlAzar& mundo, const ZCMapObjeto* tabla) : Tabla(mundo, tabla), m_mundo(mundo) {}
        using ZCTablaMemoria::Repon;

    protected:
        zdir AlmacenaNuevo(ZCRegistro& registro) override
        {
            // The number is known only after storing, so the entry comes second here, unlike in
            // Almacena and Elimina. Its null copy tells Deshaz that there was no record before.
            const zdir n = Tabla::AlmacenaNuevo(registro);
            m_mundo.m_diario.push_back({this, n, nullptr});
            return n;
        }
        bool Almacena(const ZCRegistro& registro) override
        {
            // Has to come before the write, as it copies what the table still holds.
            Anota(registro.GetDir());
            return Tabla::Almacena(registro);
        }
        bool Elimina(zdir n) override
        {
            Anota(n);
            return Tabla::Elimina(n);
        }
        std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) override
        {
            struct Triggers : Disparador
            {
                Triggers(MundoProcesos& mundo, const ZCMapObjeto* tabla, unsigned int trn) : procesador(mundo, tabla)
                {
                    procesador.InitObjetoMain(tabla);
                    procesador.m_nTransaccion = trn;
                }
                bool Ejecuta(const ZCMapObjeto* trigger, ZCRegistro* registro) override
                {
                    return EjecutaTrigger(procesador, trigger, registro);
                }
                ProcesadorFichaMundo procesador;
            };
            return std::make_unique<Triggers>(m_mundo, GetTabla(), trn);
        }
        /// As on a server.
        bool CompruebaMaestros(ZCRegistro& registro, bool) override
        {
            // A table without parent fields gives -1 and passes, as does a record that leaves its
            // first parent field empty. Refused is a record that names a parent which TicarMaestro
            // does not find.
            const int padre = registro.GetDiseno().GetPadresCodigo().value(0, -1);
            const std::unique_ptr<ZCFicha> ficha = padre < 0 ? nullptr : CreaFichaDe(registro);
            if (!ficha || registro.IsEmpty(padre) || ficha->TicarMaestro(registro.GetDiseno().GetCampo(padre).id))
                return true;
            registro.SetError(ErrorZatp::errorFichaInexistente);
            return false;
        }
        bool EsCodigoHeredado(ZCRegistro& r) const override
        {
            // The buffers are made equal in a copy, so that r keeps its own difference between old
            // and new.
            ZCRegistro copia(r);
            copia.IgualaBuffers();
            return const_cast<TablaAlAzar*>(this)->TieneFichasEnHistoricos(copia);
        }
        ZCTablaRegistros* TablaDe(const ZCIdentificadorRef& tabla) const override
        {
            const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
            return objeto ? &m_mundo.GetTabla(objeto) : nullptr;
        }

    private:
        void Anota(zdir n)
        {
            // A number without a record leaves no entry, since there would be nothing to put back.
            if (GetRegistro(n))
                m_mundo.m_diario.push_back({this, n, std::make_unique<ZCRegistro>(*GetRegistro(n))});
        }
        MundoAlAzar& m_mundo;
    };
    void Deshaz(size_t hasta)
    {
        // Goes from the last entry to the first. A record that went from A to B to C has left the
        // copies A and B; B is put back first and A last, so the oldest state wins.
        for (; m_diario.size() > hasta; m_diario.pop_back())
            m_diario.back().tabla->Repon(m_diario.back().n, m_diario.back().antes.get());
    }

    struct Entrada
    {
        TablaAlAzar* tabla;
        zdir n;
        // The record as it was before the write, or null if the write added it.
        std::unique_ptr<ZCRegistro> antes;
    };
    std::vector<Entrada> m_diario;
};

class AlmacenEnMemoria : public AlAzar::Almacen
{
public:
    AlmacenEnMemoria(std::unique_ptr<AlAzar::Esquema>& esquema, const QVector<AlAzar::Regla>& reglas)
    {
        // The schema is built in the box of this store and handed out through the reference, so
        // the caller has to declare it before the store and use it while the store lives.
        esquema = std::make_unique<AlAzar::Esquema>(m_caja.GetCaja(), reglas);
        m_trn = m_mundo.Inicia();
    }
    int Agrega(ZCRegistro& registro) override
    {
        // Works on a copy in a ficha: the caller's record gets neither the new number nor the
        // error, which is why the result carries the error.
        FichaMundo ficha(m_mundo, registro.GetTabla());
        *ficha.GetRegistro() = registro;
        return Fin(ficha, ficha.Agregar(m_trn));
    }
    int Modifica(const ZCMapObjeto* tabla, zdir n, const std::function<void(ZCRegistro&)>& pon) override
    {
        FichaMundo ficha(m_mundo, tabla);
        ficha.Leer(n);
        pon(*ficha.GetRegistro());
        return Fin(ficha, ficha.Modificar(m_trn));
    }
    int Elimina(const ZCMapObjeto* tabla, zdir n) override
    {
        FichaMundo ficha(m_mundo, tabla);
        ficha.Leer(n);
        return Fin(ficha, ficha.Eliminar(m_trn));
    }
    void Recorre(const ZCMapObjeto* tabla, const std::function<void(const ZCRegistro&)>& f) override
    {
        const MundoProcesos::Tabla& suya = m_mundo.GetTabla(tabla);
        // Numbers start at 1, and those of deleted records are passed over.
        for (zdir n = 1; n <= suya.GetNumeroRegistros(); ++n)
            if (const ZCRegistro* registro = suya.GetRegistro(n))
                f(*registro);
    }
    void Termina(bool deshace) override { m_mundo.Termina(deshace); }

private:
    static int Fin(const FichaMundo& ficha, bool bien)
    {
        // A refusal that has set no error still counts as 1, so that it is never taken for
        // success.
        return bien ? 0 : qMax(1, int(ficha.GetRegistro()->GetError()));
    }

    // The order of these members matters: m_enHilo is made from the finished m_mundo and goes
    // before it.
    CajaDePrueba m_caja;
    MundoAlAzar m_mundo;
    const ZCDatosProceso::EnHilo m_enHilo{m_mundo};
    unsigned int m_trn = 0;
};

} // namespace

/// What triggers, totals and codes make of each other, in thousands of small cases.
class tst_reglas_al_azar : public QObject
{
    Q_OBJECT
private slots:
    void loQueDecide();
    void enMemoria();
    void loQueSeHaRepuesto();
};

/// A property that somebody adds, or a choice, is missing in the table until he says what it does.
void tst_reglas_al_azar::loQueDecide()
{
    // Enumerations for properties that carry no names in their own description. A property edited
    // as a list that is in neither place fails the test below.
    const QMap<QPair<EMITipoMapObjeto, int>, const ZCNombresEnum*> sinNombrar = {
        {{moCampo, Campo_TipoEnlace}, &_apszMOCampoTiposPunteros},
        {{moCampo, Campo_Tipo}, &_apszMOCampoTipos},
        {{moCampo, Campo_GeneraClave}, &_apszMOCampoModosGenerarClave},
        {{moParteIndice, ParteIndice_Conversion}, &_apszMOParteConversiones},
        {{moComponenteActualizacion, ComponenteActualizacion_Modo}, &_apszMOCompActModos},
        {{moTrigger, Trigger_Tipo}, &_apszMOTriggerTipos}};
    QStringList hay, dicho;
    for (const ZCMapInfo* info :
         {&_MapinfoTabla, &_MapinfoCampo, &_MapinfoIndice, &_MapinfoParteIndice, &_MapinfoHistorico,
          &_MapinfoActualizacion, &_MapinfoComponenteActualizacion, &_MapinfoTrigger}) {
        for (int i = 0; i < info->numPropiedades; ++i) {
            const ZCMapPropiedad& p = info->propiedades[i];
            const ZCNombresEnum* nombres = p.nombres ? p.nombres : sinNombrar.value({info->kind, i});
            QVERIFY2(nombres || p.editor != teLista, p.nombre);
            const QString que = QString("%1: %2").arg(info->singular, p.nombre);
            // A property with names gives one line for each value, "kind: property = value";
            // another one gives a single line. The order has to be that of AlAzar::loQueDecide.
            for (int v = 0; v < (nombres ? nombres->numero : 1); ++v)
                hay += nombres ? que + " = " + nombres->nombres[v] : que;
        }
    }
    for (const AlAzar::Decide& uno : AlAzar::loQueDecide)
        dicho += uno.que;
    // Goes to the end of the longer list. Past the end value() gives an empty text, so a line that
    // is too many on either side is shown in the failure.
    for (int i = 0; i < qMax(dicho.size(), hay.size()); ++i)
        QCOMPARE(dicho.value(i), hay.value(i));
}

void tst_reglas_al_azar::enMemoria()
{
    const AlAzar::CreaAlmacen crea = [](std::unique_ptr<AlAzar::Esquema>& esquema,
                                        const QVector<AlAzar::Regla>& reglas) {
        return std::make_unique<AlmacenEnMemoria>(esquema, reglas);
    };
    QVector<uint> semillas = Semillas(2000);
    if (!EsPruebaLarga())
        semillas += 1001641; // a trigger goes on when its own record is not taken
    for (const uint semilla : semillas) {
        const QString mal = AlAzar::Prueba(semilla, crea);
        QVERIFY2(mal.isEmpty(), qPrintable(mal));
    }
    // Entries with a negative como have no counter and are passed over.
    for (const AlAzar::Decide& uno : AlAzar::loQueDecide)
        if (uno.como >= 0 && semillas.size() >= 1000) // enough for each to happen
            QVERIFY2(AlAzar::veces[uno.como], qPrintable(QString("never at random: %1").arg(uno.que)));
}

/// A trigger asks whether a record can be added. Where one of its masters says no, the other one has got nothing of it,
/// and the trigger goes on with that. It also writes a key in two steps, of which the first would be taken.
void tst_reglas_al_azar::loQueSeHaRepuesto()
{
    std::unique_ptr<AlAzar::Esquema> esquema;
    AlmacenEnMemoria almacen(esquema, {});
    const auto trigger = [&](int tabla, EMITipoTrigger tipo, const std::vector<Paso>& pasos) {
        PonInstrucciones(CrearTriggerTabla(const_cast<ZCMapObjeto*>(esquema->GetTabla(tabla)), tipo), pasos);
    };
    const Paso no{ciSetRetornoProcesoNo, {}, {}};
    trigger(AlAzar::Grupos, trgModificacionAnterior, {{ciIf, {"#T>5"}, {no}}});
    trigger(AlAzar::Lineas, trgAltaPosterior,
            {{ciSetVariableLocal, {"V", "#ID"}, {}},
             {ciModificarCampo, {"CLAVE", "101"}, {}},
             {ciCrearNuevaFichaMemoria,
              {"M", esquema->GetTabla(AlAzar::Notas)->GetFullID().GetTexto()},
              {{ciModificarCampo, {"ID", "V"}, {}},
               {ciModificarCampo, {"NAME", "V"}, {}},
               {ciModificarCampo, {"CLAVE", "V"}, {}},
               {ciModificarCampo, {"E", "V"}, {}},
               {ciModificarCampo, {"K", "9"}, {}},
               {ciModificarCampo, {"B", "4"}, {}}}},
             {ciAltaFicha, {"M"}, {{ciSetVariableLocal, {"V", "0"}, {}}}},
             {ciModificarCampo, {"F", "#S"}, {}},
             {ciModificarCampo, {"CLAVE", "#ID+100"}, {}}});
    const auto agrega = [&](int tabla, int numero) {
        ZCRegistro nueva(esquema->GetTabla(tabla));
        for (const int campo : {AlAzar::ID, AlAzar::NAME, AlAzar::CLAVE})
            nueva.SetCampo(campo, ZCDecimal(numero));
        return almacen.Agrega(nueva);
    };
    QVERIFY(!agrega(AlAzar::Grupos, 9) && !agrega(AlAzar::Lineas, 1) && !agrega(AlAzar::Lineas, 2));
    QStringList sumas;
    almacen.Recorre(esquema->GetTabla(AlAzar::Lineas), [&sumas](const ZCRegistro& linea) {
        QString s, f;
        linea.GetCampo(AlAzar::S, s);
        linea.GetCampo(AlAzar::F, f);
        sumas += s + '=' + f;
    });
    // S and F of both lines. The first has its 4 and F has copied it; for the second the group
    // refuses, so S is 0 again, and was so already when the trigger copied it into F.
    QCOMPARE(sumas.join(' '), QString("4=4 0=0"));
}

QTEST_GUILESS_MAIN(tst_reglas_al_azar)
#include "tst_reglas_al_azar.moc"

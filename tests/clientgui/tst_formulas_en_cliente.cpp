#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCRunVariables.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/CatalogosFormula.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractItemModel>
#include <QTest>

using C = CatalogosFormula;

/// What is chosen from the catalogues of formulas gives one value in both languages, with a real session.
class tst_formulas_en_cliente : public QObject
{
    Q_OBJECT
private slots:
    void bothLanguagesAgree();
};

void tst_formulas_en_cliente::bothLanguagesAgree()
{
    std::unique_ptr<ClienteRibera> ribera;
    try {
        ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    const std::unique_ptr<ClienteRun> cliente = ribera->Entra(&motivo);
    QVERIFY2(cliente, qPrintable(motivo));
    ZCZintraAppClientObjectForScript aplicacion(*cliente->GetRaiz(), nullptr);
    SetAppGlobalForJavaScript(&aplicacion);

    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("ARTICULOS");
    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")), ZCDato(QStringLiteral("Café")));
    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("PRECIO")), ZCDato(ZCDecimal("12.5")));
    ZCClientCalculador calculador(ficha.get());
    const ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    const ZCMapObjeto* funcion = caja->GetObjeto(moFuncion, QLatin1String("VENDER"));
    ZCRunVariables variables(funcion);
    for (const ZCMapObjeto* variable : *funcion->GetSubcaja(moVariable))
        variables.SetDato(variable->GetIdentificador(), ZCDato(QStringLiteral("7")));
    calculador.m_pMOMain = funcion;
    calculador.m_variables = &variables;
    CatalogosFormula catalogos(nullptr);
    catalogos.SetOrigen(funcion, Busca(caja, moTabla, "ARTICULOS"), false);
    int llenos = 0;
    for (const C::ECatalogo catalogo :
         {C::Campos, C::Constantes, C::VariablesGlobales, C::VariablesLocales, C::VariablesSistema}) {
        const QAbstractItemModel* modelo = catalogos.GetModelo(catalogo);
        const QModelIndex padre = catalogo == C::Campos ? modelo->index(0, 0) : QModelIndex();
        QVERIFY(modelo->rowCount(padre) > 0);
        for (int fila = 0; fila < modelo->rowCount(padre); ++fila) {
            const QModelIndex indice = modelo->index(fila, 0, padre);
            const QString texto = catalogos.GetTexto(catalogo, indice, 0);
            const ZCDato valor = calculador.Calcular(ZCTextoFormula().GetGuardada(0, texto));
            QVERIFY2(calculador.GetUltimoError().isEmpty(), qPrintable(texto + ": " + calculador.GetUltimoError()));
            ZCFormula script;
            script.SetFormulaJavaScript(catalogos.GetTexto(catalogo, indice, 1));
            const ZCDato deScript = calculador.Calcular(script);
            QVERIFY2(calculador.GetUltimoError().isEmpty(), qPrintable(texto + ": " + calculador.GetUltimoError()));
            // A script's numbers are written with all their decimals.
            bool esNumero = false;
            const double numero = valor.GetTexto().toDouble(&esNumero);
            QVERIFY2(deScript.GetTexto() == valor.GetTexto() || (esNumero && deScript.GetTexto().toDouble() == numero),
                     qPrintable(texto + ": " + valor.GetTexto() + " / " + deScript.GetTexto()));
            llenos += !valor.GetTexto().isEmpty();
        }
    }
    QVERIFY(llenos > 30);
    SetAppGlobalForJavaScript(nullptr);
}

QTEST_MAIN(tst_formulas_en_cliente)
#include "tst_formulas_en_cliente.moc"

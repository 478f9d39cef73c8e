/*
 * Builds a small solution in memory, sends it to a server and makes records that fit it. The
 * constructor fills the data box with two tables; Instala logs in, creates the site, saves the
 * boxes and installs them. Renueva uses the development session that Instala leaves in
 * m_desarrollo, so it must come later. Conecta opens a separate session for running the
 * application, and Cliente and Pedido take their layout from the same tables that were sent.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"

SolucionDePrueba::SolucionDePrueba() : m_caja(m_prueba.GetCaja())
{
    m_caja->SetNombre(QStringLiteral("Ventas"));
    clientes = m_prueba.Tabla("CLIENTES");
    // A customer saved without an ID gets the next code from the server: on a new instance the
    // first is 000001 and the fourth 000004.
    ZCMapObjeto* codigo = PonCampo(clientes, {"ID", tcAlfa40, 4});
    PonPropiedad(codigo, Campo_GeneraClave, qint8(gclSiguiente));
    PonCampo(clientes, {"NAME", tcAlfaLatin1, 20});
    PonCampo(clientes, {"SALDO", tcNumerico, 6, 2, true});
    ZCMapObjeto* notas = PonCampo(clientes, {"NOTAS", tcObjeto, 8});
    PonPropiedad(notas, Campo_Objeto, qint8(coTexto));
    PonIndice(clientes, "ID", tiClaveUnica, {"ID"});
    PonIndice(clientes, "NAME", tiAceptaRepetidas, {"NAME"});
    PonIndice(clientes, "PALABRAS", tiPalabras, {"NAME"});

    pedidos = m_prueba.Tabla("PEDIDOS");
    PonCampo(pedidos, {"ID", tcAlfa40, 4});
    PonEnlace(pedidos, "CLIENTE", clientes);
    PonCampo(pedidos, {"IMPORTE", tcNumerico, 6, 2, true});
    PonIndice(pedidos, "ID", tiClaveUnica, {"ID"});
    PonIndice(pedidos, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    // The update belongs to the orders and is described in two steps: CLIENTE says which customer
    // is reached, and the component says that SALDO there takes its value from IMPORTE of the
    // order.
    ZCMapObjeto* actualizacion = pedidos->NewObjeto(moActualizacion);
    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(QStringLiteral("#IMPORTE")));

    // This index hangs from the box and not from a table, so it has to be told its table by full
    // ID. Its part goes through the link, which lets orders be found by the name of their
    // customer.
    auto complejo = static_cast<ZCMapObjDeTabla*>(m_caja->NewObjeto(moIndiceComplejo));
    complejo->SetIdentificadorOnly(Id("POR_NOMBRE"), true);
    complejo->SetIdTabla(pedidos->GetFullID());
    PonPropiedad(complejo, IndiceComplejo_TablaParaBusquedas, pedidos->GetFullID());
    PonPropiedad(complejo, IndiceComplejo_TipoIndice, qint8(tiAceptaRepetidas));
    ZCMapObjeto* parte = complejo->NewObjeto(moParteIndiceComplejo);
    PonPropiedad(parte, ParteIndiceComplejo_Campo, ZCFormula("#CLIENTE.NAME"));
}

QByteArray SolucionDePrueba::Imagen(ZCMapCaja* caja)
{
    caja->SetBuild(caja->GetBuild() + 1, QDateTime::currentDateTime());
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja->SaveBinary(s);
    return datos;
}

quint32 SolucionDePrueba::Instala(const QString& url)
{
    QList<ZCSitio*> sitios;
    ZCSitio sitio;
    sitio.nombre = QStringLiteral("ventas");
    // These calls return zero when they succeed, so the chain stops at the first failure. The
    // order matters: the session is needed to create the site, and the site to save a box in it.
    if (m_gestor.RemotoDevConectar(url, "admin", "secreto", m_desarrollo, sitios) ||
        RemotoDevSitiosCrear(url, m_desarrollo, sitio, sitio) ||
        RemotoDevCajaGuardar(url, m_desarrollo, "ventas", GetIDCaja(), true, GetCaja()))
        return 0;
    for (ZCMapCaja* caja : qAsConst(aplicaciones))
        if (RemotoDevCajaGuardar(url, m_desarrollo, "ventas", caja->GetIdentificador(), true, Imagen(caja)))
            return 0;
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;
    unsigned short error = 0;
    // Here true means success, unlike above. Anything but one data instance counts as a failure,
    // because the caller gets a single number.
    return RemotoAdminInstalarSolucion(url, m_desarrollo, "ventas", datos, apps, &error) && datos.size() == 1
               ? datos.first().m_numero
               : 0;
}

bool SolucionDePrueba::Renueva(const QString& url)
{
    QByteArray guardada;
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;
    unsigned short error = 0;
    // The box is on the server already, so it is opened under a lock before the next build is
    // saved over it. What comes back in guardada is not used, since the new build is made from the
    // box in memory.
    return !RemotoDevCajaLockAbrir(url, m_desarrollo, "ventas", GetIDCaja(), 0, guardada) &&
           !RemotoDevCajaGuardar(url, m_desarrollo, "ventas", GetIDCaja(), true, GetCaja()) &&
           RemotoAdminInstalarSolucion(url, m_desarrollo, "ventas", datos, apps, &error);
}

QString SolucionDePrueba::Conecta(const QString& url, quint32 instancia, const QString& usuario,
                                  const QString& password)
{
    ZCGestorEnganchesClient gestor;
    QString enganche;
    ZCInstanciaDatos datos;
    ConexionInstancia conexion;
    // The first session belongs to the user and serves to enter the instance; the one returned
    // belongs to the instance.
    return gestor.RemotoRunConectar(url, usuario, password, enganche) ||
                   RemotoRunReConectarDatos(url, enganche, instancia, true, 0, QString(), datos, conexion)
               ? QString()
               : conexion.enganche;
}

ZCRegistro SolucionDePrueba::Cliente(const QString& nombre, const QString& codigo) const
{
    ZCRegistro registro(clientes);
    Pon(registro, "NAME", nombre);
    Pon(registro, "ID", codigo);
    return registro;
}

ZCRegistro SolucionDePrueba::Pedido(const QString& codigo, const QString& cliente, double importe) const
{
    ZCRegistro registro(pedidos);
    Pon(registro, "ID", codigo);
    Pon(registro, "CLIENTE", cliente);
    Pon(registro, "IMPORTE", QString::number(importe));
    return registro;
}

QString SolucionDePrueba::Campo(const ZCRegistro& registro, const char* id)
{
    QString valor;
    // The value comes as text with the decimals of the field: a SALDO of -12.5 reads -12.50.
    registro.GetCampo(registro.GetDiseno().PosicionCampo(Id(id)), valor);
    return valor;
}

void SolucionDePrueba::Pon(ZCRegistro& registro, const char* id, const QString& valor)
{
    registro.SetCampo(registro.GetDiseno().PosicionCampo(Id(id)), valor);
}

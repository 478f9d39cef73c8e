#pragma once

#include "ServidorReal.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/records/ZCRegistro.h"
#include "tests/core/records/TablasDePrueba.h"

/// As it is said, without what the setters see to.
template<class T>
void PonPropiedad(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
}

/// A small company: customers with a code that counts up, a balance and a photo, and orders that add to the balance of
/// their customer.
class SolucionDePrueba
{
public:
    SolucionDePrueba();

    /// The stream of the data box, one build further each time.
    QByteArray GetCaja() { return Imagen(m_caja); }
    QString GetIDCaja() const { return m_caja->GetIdentificador(); }

    /// Makes the solution "ventas" on a new server and installs it; the number of the data instance, 0 for a failure.
    quint32 Instala(const QString& url);
    /// The next version of its data, for whoever enters from then on.
    bool Renueva(const QString& url);
    /// A session with that instance; empty for a failure.
    static QString Conecta(const QString& url, quint32 instancia, const QString& usuario = QStringLiteral("admin"),
                           const QString& password = QStringLiteral("secreto"));

    ZCRegistro Cliente(const QString& nombre, const QString& codigo = {}) const;
    ZCRegistro Pedido(const QString& codigo, const QString& cliente, double importe) const;

    static QString Campo(const ZCRegistro&, const char* id);
    static void Pon(ZCRegistro&, const char* id, const QString& valor);

    ZCMapCaja* GetCajaDatos() const { return m_caja; }

    /// Of a test that adds some; installed with the data box.
    QList<ZCMapCaja*> aplicaciones;
    ZCMapObjeto* clientes;
    ZCMapObjeto* pedidos;

private:
    static QByteArray Imagen(ZCMapCaja*);

    CajaDePrueba m_prueba;
    ZCMapCaja* m_caja;
    ZCGestorEnganchesClient m_gestor;
    QString m_desarrollo;
};

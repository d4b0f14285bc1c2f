import base64
import io

import segno

from devserver.tests.shop import Device, ShopTest


class LiveChannel(ShopTest):
    async def test_check_login_tells_whether_the_session_lives(self):
        till = await Device(self).sign_in()
        answer = await till.join()
        self.assertEqual(answer, {"status": True, "need_update_fcm": True, "device_id": till.device_id})
        await self.control("refuse_login", on=True)
        self.assertIs((await till.join())["status"], False)
        await self.control("refuse_login", on=False)
        await till.call("J GET user/log_out")
        self.assertIs((await till.join())["status"], False)

    async def test_ordered_events_and_cuts(self):
        till = await Device(self).sign_in()
        await till.join()
        await self.control("emit", event="theme_change", payload={"data": {"title": "दीवाली"}}, device_id=till.device_id)
        self.assertEqual(await till.event(), ("theme_change", {"data": {"title": "दीवाली"}}))
        till.live.on("notify_user", lambda payload: {"seen": payload["action"]})
        self.assertEqual(await self.control("ask", event="notify_user", payload={"action": "x"}), [{"seen": "x"}])
        await self.control("drop")
        self.assertEqual((await till.event())[0], "disconnect")

    async def test_linking_a_device_granting_rights_and_logging_it_out(self):
        owner = await Device(self).sign_in()
        await owner.join()
        newcomer = await Device(self).connect()
        await newcomer.live.emit("generate_qr", {"deviceinfo": {"model": "Counter 2", "os": "Windows 11"},
                                                 "deviceos": "Windows", "device_type": "2"})
        name, payload = await newcomer.event()
        self.assertEqual(name, "qr_generated")
        code = await self.control("qr_code")
        picture = io.BytesIO()
        segno.make(code, micro=False).save(picture, kind="png", scale=8)
        self.assertEqual(base64.b64decode(payload["qrImage"]), picture.getvalue())

        secret = code.removeprefix("pellora://connect?qr=")
        for expected in ("verify_success", "qr_error"):  # it works once
            await owner.live.emit("verify_qr", {"qrToken": secret, "user_id": owner.user_id})
            self.assertEqual((await owner.event())[0], expected)
        name, payload = await newcomer.event()
        self.assertEqual((name, str(payload["user"][0]["id"])), ("login_success", owner.user_id))
        newcomer.token, newcomer.device_id = payload["session_token"], payload["device_id"]
        newcomer.user_id = owner.user_id
        self.assertIs((await newcomer.join())["status"], True)

        rights = {"5": {"allow": True, "status": True}}
        await owner.call("J POST permission/upsert", device_id=int(newcomer.device_id), name="Counter 2", permission=[
            {"business_id": 2, "module": [{"module_id": 1, "status": True, "permission": rights}]}])
        self.assertEqual(await newcomer.event(), ("permission_update", {"device_id": newcomer.device_id}))
        _, body = await newcomer.call(f"J GET permission/{newcomer.device_id}")
        modules = {entry["business_id"]: entry["module"][0] for entry in body["data"]["permission"]}
        self.assertEqual(modules[1], {"module_id": 1, "status": "0", "permission": {}})
        self.assertEqual(modules[2], {"module_id": 1, "status": "1", "permission": rights})

        await owner.call("M POST common/link_log_out", id=newcomer.device_id)
        self.assertEqual(await newcomer.event(), ("logout", {}))
        self.assertEqual((await newcomer.call("J GET common/payment_methods"))[0], 401)

    async def test_scanning_for_another_device(self):
        till = await Device(self).sign_in()
        await till.join()
        order = {"user_id": int(till.user_id), "business_id": 1}
        self.assertIs((await till.live.call("open_prodoct_scan", order))["status"], False)
        phone = await Device(self).sign_in()
        stranger = await Device(self).sign_in("9123456780")
        await phone.join()
        await stranger.join()

        opened = await till.live.call("open_prodoct_scan", order)
        name, request = await phone.event()
        self.assertEqual((name, request["request_id"]), ("prodoct_scan", opened["request_id"]))
        self.assertEqual(request["socket_id"], till.live.get_sid())
        self.assertEqual((await till.event())[0], "prodoct_scan")
        scan = {**request, "barcode": "8901030865278"}
        self.assertIs((await stranger.live.call("prodoct_scan", scan))["status"], False)
        self.assertIs((await phone.live.call("prodoct_scan", scan))["status"], True)
        self.assertEqual(await till.event(), ("prodoct_scan_result", {
            "request_id": opened["request_id"], "barcode": "8901030865278"}))
        await till.live.disconnect()
        self.assertEqual(await phone.event(), ("prodoct_scan_closed", {"request_id": opened["request_id"]}))
        self.assertIs((await phone.live.call("prodoct_scan", scan))["status"], False)

    async def test_updates_reach_the_whole_account_and_nobody_else(self):
        till, phone, stranger = [await Device(self).sign_in(number) for number in
                                 ("9876543210", "9876543210", "9123456780")]
        for device in (till, phone, stranger):
            await device.join()
        update = {"user_id": till.user_id, "action": "invoice_update", "note": "दीवाली " * 27_000}  # 1 MB
        self.assertEqual(await till.live.call("pos_update", update), {})
        for device in (till, phone):
            self.assertEqual(await device.event(), ("pos_update", update))
        self.assertTrue(stranger.events.empty())
